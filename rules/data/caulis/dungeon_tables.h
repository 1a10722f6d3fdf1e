// The ordeal rooms: dungeons for a party of three. A run has a map of phases, each with one or more rooms, and the
// party passes through one room of each phase.
#pragma once

#include "core/ordered_map.h"
#include "data/caulis/caulis_ids.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class CaulisDungeonData {
 public:
  struct Info {
    DungeonId dungeon_id{};
    std::string name;
    int key_cost = 0;  // the keys that a run costs at key rate 1
    // This one opens when key_dungeon has been cleared key_clear_count times; 0: always open.
    int key_dungeon = 0, key_clear_count = 0;
    int map_group_id = 0;
    int event_point = 0, sympathy_exp = 0, sage_league_exp = 0;  // the gains of a completed run
    int clear_count_limit_per_day = 0;                           // 0 or less: no limit
    int special_drop_prob = 0;                                   // the chance of a special item, in per cent
    int trap_damage_min = 0, trap_damage_max = 0;                // in HP
    int floor_count = 0;                                         // not used
    int recommend_min_param = 0;                                 // not used
    int boss_disaster_id = 0;
    std::vector<int> key_rate_ids;
  };

  CaulisDungeonData() = default;
  explicit CaulisDungeonData(const Sheet& sheet);

  const Info& GetInfo(DungeonId dungeonId) const;  // or an empty row
  const Info& GetInfo(int index) const { return info.at(size_t(index)); }
  const std::vector<Info>& GetAllInfos() const { return info; }
  int GetRoomCount() const { return int(info.size()); }
  const Info& GetDailyInfo() const;  // the first dungeon with a daily limit, or an empty row
  int GetDailyIndex() const;         // the index of that dungeon; 0 without one
  int GetKeyClearCount(DungeonId dungeonId) const { return GetInfo(dungeonId).key_clear_count; }

 private:
  std::vector<Info> info;
};

class CaulisDungeonKeyRateTable {
 public:
  struct Info {
    int id = 0;
    int key_rate = 0;              // multiplies the keys that a run costs, and its gains
    bool timed_open_flag = false;  // can be used only from the event's key_rate_open_time on
  };

  CaulisDungeonKeyRateTable() = default;
  explicit CaulisDungeonKeyRateTable(const Sheet& sheet);
  const Info& GetInfo(int id) const;                                    // or an empty row
  std::vector<Info> GetInfo(const std::vector<int>& keyRateIds) const;  // the lowest rate first

 private:
  std::vector<Info> info;
};

class CaulisDungeonMap {
 public:
  // One room. A run works on copies of the rows, and draws the values of the fields that aren't in the sheet.
  struct Info {
    MapId map_id{};
    int phase_id = 0;  // counted from 1; the party enters one room of each
    int space_no = 0;  // the room's column
    CaulisRoomType quest_type{};
    int yakusai_characteristic = 0;   // the characteristic that counts against the disaster; not in the sheet
    int selected_disaster_rank = 0;   // not in the sheet
    int boss_flag = 0;                // 1: the room of the last battle
    std::vector<int> disaster_ranks;  // for a battle: a run draws its disaster's rank from these
  };

  CaulisDungeonMap() = default;
  explicit CaulisDungeonMap(const Sheet& sheet);
  std::vector<Info> GetMap(MapId map_id) const;
  Info GetInfo(MapId map_id, int phase_id, int space_no) const;  // without a row, an Info of the room type `none`

 private:
  std::vector<Info> info;
};

// The name and icon of each type of room. The ids are CaulisRoomTypes.
class CaulisDungeonQuestTable {
 public:
  struct Info {
    int id = 0;
    std::string name, icon;
  };

  CaulisDungeonQuestTable() = default;
  explicit CaulisDungeonQuestTable(const Sheet& sheet);
  const Info& GetInfo(int id) const;  // or an empty row

 private:
  std::vector<Info> info;
};

// Groups of maps. Each run draws one map from its dungeon's group, weighted by lottery_rate.
class CaulisDungeonMapGroupTable {
 public:
  struct Info {
    int map_group_id = 0;
    int map_id = 0;
    int lottery_rate = 0;
  };

  CaulisDungeonMapGroupTable() = default;
  explicit CaulisDungeonMapGroupTable(const Sheet& sheet);
  const Info& GetInfo(int map_group_id, int map_id) const;  // or an empty row
  std::vector<Info> GetInfoList(int map_group_id) const;

 private:
  std::vector<Info> info;
};

// ---- the rooms' rewards

class CaulisQuestSkillTable {
 public:
  struct Info {
    DungeonId dungeon_id{};
    CaulisSkillType type{};
    int value = 0;  // how much one skill room adds to the party's attack, defence and so on, in percentage points
  };

  CaulisQuestSkillTable() = default;
  explicit CaulisQuestSkillTable(const Sheet& sheet);
  const Info& GetInfo(DungeonId dungeon_id, CaulisSkillType type) const;  // or an empty row

 private:
  std::vector<Info> info;
};

// The possible results of a room in which the party meets the beast.
class CaulisQuestBeastInteractionTable {
 public:
  struct Info {
    EventId event_id{};
    int no = 0;
    int sympathy_exp = 0;
    int drop_prob = 0;  // the chance that the beast also finds a treasure, in per cent
    int lottery_rate = 0;
    std::string text;
  };

  CaulisQuestBeastInteractionTable() = default;
  explicit CaulisQuestBeastInteractionTable(const Sheet& sheet);
  const Info& GetInfo(EventId event_id, int no) const;  // or an empty row
  std::vector<Info> GetInfoList(EventId event_id) const;

 private:
  std::vector<Info> info;
};

// How many of each special item a player can get in an event.
class CaulisSpeciapDropItemLimitTable {
 public:
  struct Info {
    EventId event_id{};
    int no = 0;
    int type = 0, item_id = 0;  // the RewardType, and the id that belongs to it
    int drop_limit_num = 0;
  };

  CaulisSpeciapDropItemLimitTable() = default;
  explicit CaulisSpeciapDropItemLimitTable(const Sheet& sheet);
  const Info& GetInfo(EventId event_id, int no) const;  // or an empty row
  std::vector<Info> GetInfoList(EventId event_id) const;

 private:
  std::vector<Info> info;
};

}  // namespace Manager
