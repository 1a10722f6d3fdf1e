// The treasures of the Caulis event. Each treasure is drawn in two steps: from a "Caulis drop group" a rarity with a
// group of items, and from that an item. In both steps, lottery_rate is a row's weight.
#pragma once

#include "data/caulis/caulis_ids.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class RewardType : int32_t;

class CaulisEventDungeonDropGroupTable {
 public:
  struct Info {
    EventId event_id{};
    DungeonId dungeon_id{};
    int caulis_drop_group_id_special = 0;  // for the special items, which a completed run may bring besides
    int caulis_drop_group_id_disaster_1 = 0, caulis_drop_group_id_disaster_2 = 0, caulis_drop_group_id_disaster_3 = 0,
        caulis_drop_group_id_disaster_4 = 0;

    // The drop group for a disaster of this rank; an unknown rank counts as 1.
    int GetDisasterRankOfDropGroupID(int disasterRank) const;
  };

  CaulisEventDungeonDropGroupTable() = default;
  explicit CaulisEventDungeonDropGroupTable(const Sheet& sheet);
  const Info& GetInfo(EventId event_id, DungeonId dungeon_id) const;  // or an empty row
  // The drop groups of the ordeal room, without duplicates.
  std::vector<int> GetAllId(EventId event_id, DungeonId dungeon_id) const;
  int GetSpecialCaulisDropGroupId(EventId eventID, DungeonId dungeonID) const;
  // The drop group for a disaster. type: its rank, 1 to 4; returns 0 for any other value.
  int GetCaulisDropGroupId(EventId eventID, DungeonId dungeonID, int type) const;

 private:
  std::vector<Info> info;
};

class CaulisDropGroup {
 public:
  static constexpr const char* TableName = "caulis_drop_group";
  static constexpr int rare = 2;  // a value of `rarity`; any other is a normal treasure

  struct Info {
    int caulis_drop_group_id = 0;
    int rarity = 0;
    int drop_group_id = 0;  // the group of items in CaulisDropItemTable
    int lottery_rate = 0;
  };

  CaulisDropGroup() = default;
  explicit CaulisDropGroup(const Sheet& sheet);
  const Info& GetInfo(int caulis_drop_group_id, int rarity, int drop_group_id) const;  // or an empty row
  // These two apply the overrides (see OverrideTable) that are in force now.
  std::vector<Info> GetInfoList(int caulis_drop_group_id) const;
  std::vector<int> GetDropGroupIds(int caulisDropGroupId) const;
  // The item groups of all these drop groups, without overrides.
  std::vector<int> GetDropGroupIds(const std::vector<int>& caulisDropGroupIdList) const;
  const std::vector<Info>& GetInfos() const { return _info; }

 private:
  std::vector<Info> _info;
};

class CaulisDropItemTable {
 public:
  struct Info {
    int id = 0;
    int drop_group_id = 0;
    RewardType reward_type{};
    int item_id = 0, character_card_id = 0, mission_character_id = 0, background_id = 0;
    int lottery_rate = 0;
    int drop_num_min = 0, drop_num_max = 0;

    int GetId() const;  // the id that belongs to reward_type; 0 for a type that treasures don't hold
  };

  CaulisDropItemTable() = default;
  explicit CaulisDropItemTable(const Sheet& sheet);
  const Info& GetInfo(int id) const;  // or an empty row
  std::vector<int> GetItemIdList(const std::vector<int>& dropGroupIdList) const;
  std::vector<Info> GetCaulisDropItemInfos(const std::vector<int>& drop_group_id_list) const;  // sorted by item_id

 private:
  std::vector<Info> _info;
};

}  // namespace Manager
