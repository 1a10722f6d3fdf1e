// The rules for what the player sees of the main story: what they have unlocked, and what they need for the rest.
#pragma once

#include "data/stories/main_story_tables.h"

namespace Home {

using MainChapter = Manager::StorySelectData::MainScenarioChapterTable::MainScenarioChapter;
using MainStory = Manager::StorySelectData::MainScenarioTable::Info;

struct MainPartState {
  bool isReached = false;   // at least one of its stories is unlocked
  bool isOpen = false;      // the player can open the part
  bool isCampaign = false;  // a campaign makes it available early
  bool isUnRead = false;
  std::string condition;  // says how to unlock it
};
MainPartState StateOfPart(float part);
bool IsMainStoryCampaign();  // whether a campaign makes any part available early

struct ShownChapter {
  MainChapter chapter;
  int index = 0;  // the chapter's index in its part
  bool isUnlock = false, isRead = false;
  bool isUnreleased = false;
  int keyRank = 0;  // the player's rank that unlocks its first story
};
std::vector<ShownChapter> ShownChapters(float part);  // the last one may only announce a future chapter
std::vector<MainStory> ShownStories(const ShownChapter& chapter);

// Names the stories that are unlocked together with the one at startIndex, for example "第3章 4話から6話".
std::string KeyExpTitle(int chapterNumber, int startIndex, const std::vector<MainStory>& stories);

}  // namespace Home
