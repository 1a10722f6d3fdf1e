// The story rally: an event in which the player walks along maps, whose steps play scenarios. It has story groups. A
// group has a map that all its courses share, and each course continues it with a map of its own. At one step of the
// group the player picks an "effective selection": a companion, on whom some later steps and voices depend.
//
// Keys may repeat in the sheets. Lookups of a single row return the first match, or null.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

class Sheet;

namespace StoryRally {
enum class StoryRallyMiniGameRank : int32_t { None, GreatSuccess, Success, TooLittle, TooMuch };
}

namespace Manager {

// The constants of each event. A missing number reads as -1, a missing text as "".
class EventStoryRallyGlobalTable {
 public:
  enum class InfoType : int32_t {  // the meaning of value1, value2 and value3
    CommonPrologueScenario = 1,    // the scenario's id
    AllTrueEpilogueScenario,       // the scenario's id
    CollectionItem,                // the item, how many the epilogue takes, how to get it
    MiniGameRewardRate,            // the rank, per cent
    HungerPointItem,               // the id of the item that pays for dishes in the dining hall
    DefaultUnlockedFood,           // the food's id
    MiniGameWaterLevelSpeed,       // the milliseconds in which the tea fills the cup
    NoMoveVoiceWaitTime,           // the milliseconds after which the companion speaks to an idle player
    HelpInfo,                      // the number of pages, the HelpTarget, the pages' name without the number
    EpilogueUnlockItemName,        // value3: the name
  };
  enum class HelpTarget : int32_t { Rally = 1, DiningHall };
  struct Info {
    int id = 0;
    EventId event_id{};
    InfoType type{};
    int value1 = 0, value2 = 0;
    std::string value3;
  };
  static constexpr int MiniGameRewardRateBase = 100;

  EventStoryRallyGlobalTable() = default;
  explicit EventStoryRallyGlobalTable(const Sheet& sheet);

  std::vector<Info> GetInfos(EventId eventId, InfoType type) const;
  int GetCommonPrologueScenarioId(EventId eventId) const;
  int GetAllTrueEpilogueScenarioId(EventId eventId) const;
  std::string GetCollectionItemUnlockConditionText(EventId eventId, int itemId) const;
  std::string GetEpilogueUnlockItemName(EventId eventId) const;
  int GetMiniGameWaterLevelSpeedMs(EventId eventId) const;
  // In per cent. Returns MiniGameRewardRateBase for a rank without a row.
  int GetMiniGameRewardRate(EventId eventId, StoryRally::StoryRallyMiniGameRank rank) const;
  const Info* GetHelpInfo(EventId eventId, HelpTarget target) const;
  int GetRallyHelpNum(EventId eventId, HelpTarget target) const;
  std::string GetRallyHelpFileName(EventId eventId, HelpTarget target) const;

 private:
  const Info* Find(EventId eventId, InfoType type, const auto&... key) const;

  std::vector<Info> rows;
};

class EventStoryRallyGroupTable {
 public:
  struct Info {
    int groupId = 0, eventId = 0;
    std::string name;
    DateTime startTime;
    int firstRewardGroupId = -1;
    std::vector<int> effectiveSelectIds;
    int courseTrueEpilogueId = -1;  // the scenario that follows when all courses are completed
    int recommendOrder = 0;         // of the open groups that the player has never played, the lowest is recommended
    std::vector<std::string> miniGameScriptNames;
    std::string bgmName;
  };

  EventStoryRallyGroupTable() = default;
  explicit EventStoryRallyGroupTable(const Sheet& sheet);

  std::vector<Info> GetInfosByEventId(int eventId) const;  // sorted by id
  const Info* GetInfoByGroupId(int groupId) const;
  const Info* GetInfo(int eventId, int groupId) const;
  const Info* GetInfoByEffectiveSelectId(int eventId, int effectiveSelectId) const;

 private:
  std::vector<Info> rows;
};

// The steps of a group's map.
class EventStoryRallyGroupDetailTable {
 public:
  struct StoryRallyGroupDetailInfo {
    int id = 0, groupId = 0;
    int order = 0;               // the step's position on the map; alternatives for different companions share one
    int effectiveSelectId = -1;  // the companion for whom the step exists; -1: all
    int scenarioId = 0;
    bool effectiveSelectFlag = false;  // at this step the player picks the companion
    int iconPosition = 0;              // its lane on the map, 1 to 3 from the left
  };
  using Info = StoryRallyGroupDetailInfo;

  EventStoryRallyGroupDetailTable() = default;
  explicit EventStoryRallyGroupDetailTable(const Sheet& sheet);

  const Info* GetEffectiveSelectInfo(int groupId) const;
  // The group's steps with this value of effectiveSelectFlag, sorted by id.
  std::vector<Info> GetDetailsByGroupId(int groupId, bool isEffectiveSelectFlag) const;
  std::vector<int> GetGroupIdsByScenarioId(int scenarioId) const;

 private:
  std::vector<Info> rows;
};

class EventStoryRallyCourseTable {
 public:
  struct Info {
    int course_id = 0;
    std::string course_name;
    int story_group_id = 0;
    int need_item_id = 0, need_item_count = 0;  // the items that open the course
    int first_reward_group_id = 0, clear_reward_group_id = 0;
    std::string bgm_name;
  };

  EventStoryRallyCourseTable() = default;
  explicit EventStoryRallyCourseTable(const Sheet& sheet);
  const Info* GetInfo(int courseId) const;
  std::vector<Info> GetInfosByStoryGroupId(int storyGroupId) const;  // sorted by id

 private:
  std::vector<Info> rows;
};

// The steps of a course's map. For their order, companion and iconPosition see StoryRallyGroupDetailInfo.
class EventStoryRallyCourseDetailTable {
 public:
  struct StoryRallyCourseDetailInfo {
    int id = 0, courseId = 0;
    int order = 0;
    int effectiveSelectId = -1;
    int type = 0;  // unused
    int scenarioId = -1;
    int iconPosition = 0;
  };
  using Info = StoryRallyCourseDetailInfo;

  EventStoryRallyCourseDetailTable() = default;
  explicit EventStoryRallyCourseDetailTable(const Sheet& sheet);
  std::vector<Info> GetDetailsByCourseId(int courseId) const;  // sorted by id

 private:
  std::vector<Info> rows;
};

// Short scenes that playing a course makes readable; reading one opens a food of the dining hall.
class EventStoryRallyPeekTable {
 public:
  struct Info {
    int course_id = 0;
    int count = 0;  // how often the course must have been played
    int peek_story_id = 0, food_id = 0;
  };

  EventStoryRallyPeekTable() = default;
  explicit EventStoryRallyPeekTable(const Sheet& sheet);

  const Info* GetInfo(int courseId, int count) const;
  std::vector<Info> GetInfoByCourseId(int courseId) const;  // sorted by count
  const Info* GetInfoByFoodId(int foodId) const;
  const Info* GetInfoByPeekStoryId(int peekStoryId) const;

 private:
  std::vector<Info> rows;
};

class EventStoryRallyEffectiveSelectTable {
 public:
  struct Info {
    int effective_select_id = 0;
    EventId event_id{};
    int first_reward_group_id = 0;
    std::string name, comment;
    int water_level_max = 0, water_level_min = 0;  // the target range of the tea-pouring game
    int mission_chara_id = 0;
  };

  EventStoryRallyEffectiveSelectTable() = default;
  explicit EventStoryRallyEffectiveSelectTable(const Sheet& sheet);

  const Info* GetInfo(EventId eventId, int effectiveSelectId) const;
  std::vector<Info> GetInfosByEventId(EventId eventId) const;  // sorted by id
  EventId GetLatestEventId() const;                            // the event with the highest id

 private:
  std::vector<Info> rows;
};

}  // namespace Manager
