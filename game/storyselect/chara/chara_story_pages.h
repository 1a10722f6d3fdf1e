// The pages of the characters' stories.
#pragma once

#include "data/stories/story_to_read_info.h"

namespace Home {

class StorySelectScreenController;

constexpr Manager::CharaId sageWizard{};  // has no id; the episodes of the courtyard are their stories
constexpr Manager::ResinId courtyardSpot{24};

// The list of all characters, on the page where this one stands; and one character's stories.
void OpenCharaChapters(StorySelectScreenController& screen, Manager::CharaId shown);
void OpenCharaScenarios(StorySelectScreenController& screen, Manager::CharaId chara);

std::string GetKuniBackgroundName(Manager::KuniType kuni);
std::string ChapterNameOf(Manager::CharaId chara);
bool HasUnreadStory(Manager::CharaId chara, Manager::StoryType type);  // of a card, manga or love

}  // namespace Home
