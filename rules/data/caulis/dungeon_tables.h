// The ordeal rooms: dungeons that a party of three walks through, one room of each phase of a map.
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
    int key_cost = 0;                          // at key rate 1
    int key_dungeon = 0, key_clear_count = 0;  // clearing that dungeon this many times opens this one; 0: it is open
    int map_group_id = 0;
    int event_point = 0, sympathy_exp = 0, sage_league_exp = 0;
    int clear_count_limit_per_day = 0;  // 0 or less: none
    int special_drop_prob = 0;
    int trap_damage_min = 0, trap_damage_max = 0;
    int floor_count = 0;
    int recommend_min_param = 0;
    int boss_disaster_id = 0;
    std::vector<int> key_rate_ids;
  };

  CaulisDungeonData() = default;
  explicit CaulisDungeonData(const Sheet& sheet);

  const Info& GetInfo(DungeonId dungeonId) const;  // or an empty row
  const Info& GetInfo(int index) const { return info.at(size_t(index)); }
  const std::vector<Info>& GetAllInfos() const { return info; }
  int GetRoomCount() const { return int(info.size()); }
  const Info& GetDailyInfo() const;  // the first with a daily limit, or an empty row
  int GetDailyIndex() const;         // 0 without one
  int GetKeyClearCount(DungeonId dungeonId) const { return GetInfo(dungeonId).key_clear_count; }

 private:
  std::vector<Info> info;
};

class CaulisDungeonKeyRateTable {
 public:
  struct Info {
    int id = 0;
    int key_rate = 0;              // multiplies a dungeon's cost and gains
    bool timed_open_flag = false;  // only from the event's key_rate_open_time on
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
  // A run works on copies. The fields that the sheet lacks are drawn when it builds its map.
  struct Info {
    MapId map_id{};
    int phase_id = 0;  // from 1; a run takes one room of each
    int space_no = 0;  // the room's column
    CaulisRoomType quest_type{};
    int yakusai_characteristic = 0;  // not in the sheet
    int selected_disaster_rank = 0;  // not in the sheet
    int boss_flag = 0;
    std::vector<int> disaster_ranks;  // the ranks that a battle room may draw
  };

  CaulisDungeonMap() = default;
  explicit CaulisDungeonMap(const Sheet& sheet);
  std::vector<Info> GetMap(MapId map_id) const;
  Info GetInfo(MapId map_id, int phase_id, int space_no) const;  // or one without a kind

 private:
  std::vector<Info> info;
};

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
    int value = 0;  // percentage points that one room adds
  };

  CaulisQuestSkillTable() = default;
  explicit CaulisQuestSkillTable(const Sheet& sheet);
  const Info& GetInfo(DungeonId dungeon_id, CaulisSkillType type) const;  // or an empty row

 private:
  std::vector<Info> info;
};

// The possible results of meeting the beast.
class CaulisQuestBeastInteractionTable {
 public:
  struct Info {
    EventId event_id{};
    int no = 0;
    int sympathy_exp = 0;
    int drop_prob = 0;  // the chance that it also finds a treasure, in per cent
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

class CaulisSpeciapDropItemLimitTable {
 public:
  struct Info {
    EventId event_id{};
    int no = 0;
    int type = 0, item_id = 0;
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
