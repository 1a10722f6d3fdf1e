// The kinds of stories, in one table: everything that screens need to know to list, start and end a story.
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
  int number = 0;  // its number within its series; 0: none
};

// What the game knows of one kind of stories. All functions take the story's id, and read the store.
struct StoryKind {
  using Screen = Manager::HomeScreenDisplayInfo::StoryScreenName;

  Manager::StoryType type{};
  StoryName (*Name)(int id) = [](int) { return StoryName(); };
  // Empty: a story that the story reader doesn't play.
  std::string (*ScriptName)(int id) = [](int) { return std::string(); };
  bool (*IsUnlocked)(int id) = [](int) { return true; };
  bool (*IsRead)(int id) = [](int) { return true; };
  int (*Next)(int id) = [](int) { return 0; };  // the story to offer after this one, or 0
  Manager::RewardGroupId (*FirstReadReward)(int id) = nullptr;
  Screen screen = Screen::StorySelect;            // the screen of the story tab that lists it
  std::optional<Manager::CampaignType> campaign;  // a campaign that may open locked stories of this kind
};

const StoryKind& KindOf(Manager::StoryType type);  // returns the defaults above for kinds that aren't in the table

// The screen that lists the story: usually its kind's, but episodes of events are listed elsewhere.
StoryKind::Screen ListOf(Manager::StoryType type, int id);
Manager::CharaId CharacterOf(Manager::StoryType type, int id);  // the character under whom the story is listed, or none

// Returns the chapter of a main story's episode; an empty row for an unknown id.
const Manager::StorySelectData::MainScenarioChapterTable::MainScenarioChapter& ChapterOf(int mainStoryId);
inline float PartOf(int mainStoryId) { return ChapterOf(mainStoryId).part_id; }

// What happens when the player has read a story to its end.
struct StoryEnd {
  bool is_read = true;            // whether the player had read it before
  bool is_campaign = false;       // a campaign has opened it for a time, so each reading is reported
  bool isWelcomeReading = false;  // the welcome campaign has opened it to the player
  int next = 0;                   // id of the next story to offer, or 0
};
StoryEnd JudgeEnd(Manager::StoryType type, int id);

// Splits a title such as "灯台の夜 2話" into name and number; digits may be full-width.
StoryName ParseSpotTitle(std::string_view title);

}  // namespace story
