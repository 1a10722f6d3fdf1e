// The story rally: an event has story groups; a group has a map of steps and several courses; a course has a map of
// its own; a step plays a scenario. At one step of a group the player picks an "effective selection", a character who
// decides between alternative steps and voices.
//
// Keys may repeat. A lookup of one row returns the first, or null.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

class Sheet;

namespace StoryRally {
enum class StoryRallyMiniGameRank : int32_t { None, GreatSuccess, Success, TooLittle, TooMuch };
}

namespace Manager {

// The constants of each event. A number that isn't there is -1, a text empty.
class EventStoryRallyGlobalTable {
 public:
  enum class InfoType : int32_t {  // the meaning of value1, value2 and value3
    CommonPrologueScenario = 1,    // its id
    AllTrueEpilogueScenario,       // its id
    CollectionItem,                // the item, how many the epilogue takes, how to get it
    MiniGameRewardRate,            // the rank, per cent
    HungerPointItem,               // the item
    DefaultUnlockedFood,
    MiniGameWaterLevelSpeed,  // milliseconds
    NoMoveVoiceWaitTime,      // milliseconds
    HelpInfo,                 // the number, the HelpTarget, the file
    EpilogueUnlockItemName,   // value3: the name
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
  int GetMiniGameRewardRate(EventId eventId, StoryRally::StoryRallyMiniGameRank rank) const;  // else the base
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
    int courseTrueEpilogueId = -1;  // the scenario after all its courses
    int recommendOrder = 0;         // the lowest is recommended
    std::vector<std::string> miniGameScriptNames;
    std::string bgmName;
  };

  EventStoryRallyGroupTable() = default;
  explicit EventStoryRallyGroupTable(const Sheet& sheet);

  std::vector<Info> GetInfosByEventId(int eventId) const;  // by id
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
    int order = 0;               // the step; alternatives share one
    int effectiveSelectId = -1;  // -1: for every selection
    int scenarioId = 0;
    bool effectiveSelectFlag = false;  // here the selection is made
    int iconPosition = 0;              // its lane
  };
  using Info = StoryRallyGroupDetailInfo;

  EventStoryRallyGroupDetailTable() = default;
  explicit EventStoryRallyGroupDetailTable(const Sheet& sheet);

  const Info* GetEffectiveSelectInfo(int groupId) const;
  std::vector<Info> GetDetailsByGroupId(int groupId, bool isEffectiveSelectFlag) const;  // by id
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
    int need_item_id = 0, need_item_count = 0;  // to open it
    int first_reward_group_id = 0, clear_reward_group_id = 0;
    std::string bgm_name;
  };

  EventStoryRallyCourseTable() = default;
  explicit EventStoryRallyCourseTable(const Sheet& sheet);
  const Info* GetInfo(int courseId) const;
  std::vector<Info> GetInfosByStoryGroupId(int storyGroupId) const;  // by id

 private:
  std::vector<Info> rows;
};

// The steps of a course's map.
class EventStoryRallyCourseDetailTable {
 public:
  struct StoryRallyCourseDetailInfo {
    int id = 0, courseId = 0;
    int order = 0;
    int effectiveSelectId = -1;
    int type = 0;
    int scenarioId = -1;
    int iconPosition = 0;
  };
  using Info = StoryRallyCourseDetailInfo;

  EventStoryRallyCourseDetailTable() = default;
  explicit EventStoryRallyCourseDetailTable(const Sheet& sheet);
  std::vector<Info> GetDetailsByCourseId(int courseId) const;  // by id

 private:
  std::vector<Info> rows;
};

// Short scenes that playing a course makes readable; reading one opens a food of the dining hall.
class EventStoryRallyPeekTable {
 public:
  struct Info {
    int course_id = 0;
    int count = 0;  // of plays
    int peek_story_id = 0, food_id = 0;
  };

  EventStoryRallyPeekTable() = default;
  explicit EventStoryRallyPeekTable(const Sheet& sheet);

  const Info* GetInfo(int courseId, int count) const;
  std::vector<Info> GetInfoByCourseId(int courseId) const;  // by count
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
    int water_level_max = 0, water_level_min = 0;  // the target when pouring tea
    int mission_chara_id = 0;
  };

  EventStoryRallyEffectiveSelectTable() = default;
  explicit EventStoryRallyEffectiveSelectTable(const Sheet& sheet);

  const Info* GetInfo(EventId eventId, int effectiveSelectId) const;
  std::vector<Info> GetInfosByEventId(EventId eventId) const;  // by id
  EventId GetLatestEventId() const;

 private:
  std::vector<Info> rows;
};

}  // namespace Manager
