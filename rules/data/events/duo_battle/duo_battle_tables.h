// The duo battle ("devereru" in names): a pair of characters plays three stages of a timing game. Runs raise the pair's
// duo level, which grants event points and opens dialogues. When the event is repeated as a reprint, it has cost rates,
// levels and stages of its own, in tables of the same types.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

struct DevereruCostRateTableInfo {
  int id = 0;
  int cost_rate = 0;        // multiplies a run's cost and experience
  int timed_open_flag = 0;  // 1: only from the event's cost_rate_open_time on
};

class DevereruCostRateTable {
 public:
  using Info = DevereruCostRateTableInfo;

  DevereruCostRateTable() = default;
  explicit DevereruCostRateTable(const Sheet& sheet);
  const std::vector<Info>& GetInfos() const { return infos; }
  const Info& GetInfo(int id) const;  // throws std::out_of_range for an unknown id

 private:
  std::vector<Info> infos;
};

class DevereruDataTable {
 public:
  struct Info {
    EventId id{};
    ItemID cost_item_id{};
    DateTime cost_rate_open_time;
    MissionCharaId mission_character_id_1{}, mission_character_id_2{};
    std::string background_image_1, background_image_2, background_image_3;
  };

  DevereruDataTable() = default;
  explicit DevereruDataTable(const Sheet& sheet);
  const std::vector<Info>& GetInfos() const { return infos; }
  const Info& GetEventInfo(EventId id) const;  // or an empty row

 private:
  std::vector<Info> infos;
};

struct MultipleReplayDevereruDataTableInfo {
  MultipleReplayEventId id{};
  ItemID cost_item_id{};  // replaces the event's own item
};

class MultipleReplayDevereruDataTable {
 public:
  using Info = MultipleReplayDevereruDataTableInfo;

  MultipleReplayDevereruDataTable() = default;
  explicit MultipleReplayDevereruDataTable(const Sheet& sheet);
  const std::vector<Info>& GetInfos() const { return infos; }
  const Info* GetEventInfo(MultipleReplayEventId id) const;  // or null

 private:
  std::vector<Info> infos;
};

struct DevereruDuoLevelTableInfo {
  int level = 0;
  int reward_event_point_num = 0;
  int sum_duo_exp = 0;            // the total experience at which this level begins
  int duo_dialogue_group_id = 0;  // the dialogues that the level opens
};

// The sheet lists the levels in ascending order.
class DevereruDuoLevelTable {
 public:
  using Info = DevereruDuoLevelTableInfo;

  DevereruDuoLevelTable() = default;
  explicit DevereruDuoLevelTable(const Sheet& sheet);

  const std::vector<Info>& GetInfos() const { return infos; }
  const Info* GetInfo(int level) const;            // or null
  const Info* GetLevelInfo(int currentExp) const;  // the level with so much experience; null below the first
  // The experience from this level to the next; 0 for the last.
  int GetNextExpDifference(const Info& levelInfo) const;
  bool IsMaxLevel(const Info& levelInfo) const { return !infos.empty() && infos.back().level == levelInfo.level; }
  int GetDuoDialogueGroupId(int level) const;                           // 0 for an unknown level
  int GetDuoDialogueGroupIdNeedMinLevel(int duoDialogueGroupId) const;  // 0 if no level opens it

 private:
  std::vector<Info> infos;
};

class DevereruGameStageTable {
 public:
  struct Info {
    int stage_id = 0;
    int duo_exp_base = 0;
    int exp_rate_failure = 0, exp_rate_success = 0, exp_rate_great_success = 0;  // factors of duo_exp_base, in tenths
    int bar_speed = 0;  // the arrows of the timing game cross the bar in 7 / bar_speed seconds
    bool operator==(const Info&) const = default;
  };

  DevereruGameStageTable() = default;
  explicit DevereruGameStageTable(const Sheet& sheet);
  const std::vector<Info>& GetInfos() const { return infos; }
  const Info& GetInfo(int stageId) const;  // or an empty row

 private:
  std::vector<Info> infos;
};

struct DevereruGlobalTableInfo {
  int id = 0;
  std::string name;
  int value = 0;
};

// Lookups of an unknown constant throw std::out_of_range.
class DevereruGlobalTable {
 public:
  using Info = DevereruGlobalTableInfo;
  static constexpr int ItemCostId = 1, ReprintItemCostId = 10;

  DevereruGlobalTable() = default;
  explicit DevereruGlobalTable(const Sheet& sheet);
  const Info& GetInfo(int id) const;
  int ItemCost() const { return GetInfo(ItemCostId).value; }  // the price of a run
  int ReprintItemCost() const { return GetInfo(ReprintItemCostId).value; }

 private:
  std::vector<Info> infos;
};

// The lines of the dialogues. A dialogue group has several sets; each run plays a random one, a part of it at each
// stage.
class DevereruDuoDialogueTable {
 public:
  struct Info {
    EventId id{};
    int duo_dialogue_group_id = 0, dialogue_set_group = 0;
    int devereru_game_stage = 0;
    int no = 0;
    int character_id = 0;
    std::string text;
    auto operator<=>(const Info&) const = default;
  };

  DevereruDuoDialogueTable() = default;
  explicit DevereruDuoDialogueTable(const Sheet& sheet);
  int GetDialogueSetId(EventId id, int groupId) const;  // a random set of the group; 0 if it has none
  // The lines of the part for this stage, in their order. Before the master data is loaded, placeholders.
  std::vector<Info> GetDialogueData(EventId id, int groupId, int setId, int stageId) const;

 private:
  std::vector<Info> infos;
  bool isRead = false;
};

class DevereruDuoDialogueTitleTable {
 public:
  struct Info {
    int id = 0;  // the id of the dialogue in the story selection
    EventId event_id{};
    int duo_dialogue_group_id = 0, dialogue_set_group = 0;
    std::string title_text;
    int unlock_key_count = 0;
    DateTime key_open_date;  // when keys can begin to open it; Min: never
  };

  DevereruDuoDialogueTitleTable() = default;
  explicit DevereruDuoDialogueTitleTable(const Sheet& sheet);

  const Info* GetInfo(int id) const;  // or null
  std::vector<Info> GetInfoList(EventId eventId) const;
  EventId GetEventId(int id) const;
  bool CanUseUnlockItem(EventId eventId) const;  // whether keys can open any of the event's dialogues, now or later
  bool IsAfterKeyOpenDate(int id) const;

 private:
  std::vector<Info> infos;
};

class DevereruHelpTable {
 public:
  struct Info {
    int id = 0;
    int no = 0;
    std::string image_name;
    bool help_kyousei = false;  // also shown when the help opens automatically, the first time
    bool operator==(const Info&) const = default;
  };

  DevereruHelpTable() = default;
  explicit DevereruHelpTable(const Sheet& sheet);
  const std::vector<Info>& GetInfos() const { return infos; }

 private:
  std::vector<Info> infos;
};

}  // namespace Manager
