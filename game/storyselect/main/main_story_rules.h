// What a player sees of the main story: what they have reached, and the next step.
#pragma once

#include "data/stories/main_story_tables.h"

namespace Home {

using MainChapter = Manager::StorySelectData::MainScenarioChapterTable::MainScenarioChapter;
using MainStory = Manager::StorySelectData::MainScenarioTable::Info;

struct MainPartState {
  bool isReached = false;   // one of its stories is unlocked
  bool isOpen = false;      // its button takes taps
  bool isCampaign = false;  // a campaign opens it early
  bool isUnRead = false;
  std::string condition;  // that opens it
};
MainPartState StateOfPart(float part);
bool IsMainStoryCampaign();  // in any part

struct ShownChapter {
  MainChapter chapter;
  int index = 0;  // in its part
  bool isUnlock = false, isRead = false;
  bool isUnreleased = false;
  int keyRank = 0;
};
std::vector<ShownChapter> ShownChapters(float part);  // may end with one that only announces what is to come
std::vector<MainStory> ShownStories(const ShownChapter& chapter);

// Names the stories that open together with the one at startIndex: "第3章 4話から6話".
std::string KeyExpTitle(int chapterNumber, int startIndex, const std::vector<MainStory>& stories);

}  // namespace Home
