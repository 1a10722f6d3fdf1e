// The kinds of stories.
#pragma once

namespace Manager {

// The values count up from 1, so Kyara is 2 and StoryRally 13; inserting a kind shifts the later
// ones.
enum class StoryType : int32_t {
  MainStory = 1,
  Kyara,
  Manga,
  Event,
  Ikusei,
  Love,
  LoginStory,
  Caulis,
  MiniConversation,
  AfMiniTalk,
  MiniConversationTutorial,
  DevereruDuoDialogue,
  StoryRally,
  MissionStory = 9999,
};

constexpr int mostFavoriteStories = 500;

}  // namespace Manager
