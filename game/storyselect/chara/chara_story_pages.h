// The pages of the story tab with the characters' stories.
#pragma once

#include "data/stories/story_to_read_info.h"

namespace Home {

class StorySelectScreenController;

// Stands for the player ("sage wizard") among the characters. Their stories are the episodes of the courtyard's spot.
constexpr Manager::CharaId sageWizard{};
constexpr Manager::ResinId courtyardSpot{24};

// Opens the list of all characters, on the page with `shown`.
void OpenCharaChapters(StorySelectScreenController& screen, Manager::CharaId shown);
// Opens the list of this character's stories.
void OpenCharaScenarios(StorySelectScreenController& screen, Manager::CharaId chara);

std::string GetKuniBackgroundName(Manager::KuniType kuni);
std::string ChapterNameOf(Manager::CharaId chara);
bool HasUnreadStory(Manager::CharaId chara, Manager::StoryType type);  // type: card stories, manga or love stories

}  // namespace Home
