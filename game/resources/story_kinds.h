// The kinds of stories, in one table: what every screen that lists, starts or ends a story has to know of them.
//
//   const StoryKind& kind = KindOf(type);
//   if (kind.IsUnlocked(id)) Play(kind.ScriptName(id));
#pragma once

#include "data/campaigns/campaign_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/stories/main_story_tables.h"
#include "data/stories/story_to_read_info.h"

namespace story {

struct StoryName {
  std::string title;
  int number = 0;  // within its series; 0: it has none
};

// All functions take the story's id, and read the store.
struct StoryKind {
  using Screen = Manager::HomeScreenDisplayInfo::StoryScreenName;

  Manager::StoryType type{};
  StoryName (*Name)(int id) = [](int) { return StoryName(); };
  std::string (*ScriptName)(int id) = [](int) { return std::string(); };  // empty: the reader doesn't play it
  bool (*IsUnlocked)(int id) = [](int) { return true; };
  bool (*IsRead)(int id) = [](int) { return true; };
  int (*Next)(int id) = [](int) { return 0; };  // the story to offer after this one, or 0
  Manager::RewardGroupId (*FirstReadReward)(int id) = nullptr;
  Screen screen = Screen::StorySelect;            // of the story tab, where it is listed
  std::optional<Manager::CampaignType> campaign;  // that may open locked stories of this kind
};

const StoryKind& KindOf(Manager::StoryType type);  // one with the defaults above for a kind that has no list

StoryKind::Screen ListOf(Manager::StoryType type, int id);      // the kind's, but for the episodes of events
Manager::CharaId CharacterOf(Manager::StoryType type, int id);  // in whose lists it stands, or none

// Of a story of the main story; an empty row for an unknown id.
const Manager::StorySelectData::MainScenarioChapterTable::MainScenarioChapter& ChapterOf(int mainStoryId);
inline float PartOf(int mainStoryId) { return ChapterOf(mainStoryId).part_id; }

// What the end of a reading leads to.
struct StoryEnd {
  bool is_read = true;       // before this reading
  bool is_campaign = false;  // it is only lent, and reported each time
  bool isWelcomeReading = false;
  int next = 0;  // to offer, or 0
};
StoryEnd JudgeEnd(Manager::StoryType type, int id);

StoryName ParseSpotTitle(std::string_view title);  // "灯台の夜 2話", or with full-width digits

}  // namespace story
