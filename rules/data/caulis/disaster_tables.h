// The disasters in the ordeal rooms, and the rewards for a victory.
#pragma once

#include "data/caulis/caulis_ids.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

constexpr int bossRank = 4;  // the rank of the disaster in the last battle of a run; the others have 1 to 3

// The disasters of an ordeal room and the rewards for beating them, by rank.
class CaulisDungeonDisasterTable {
 public:
  struct Info {
    int dungeon_id = 0, rank = 0;
    int disaster_group_id = 0;       // the row of CaulisDisasterGroupTable from which the disaster is drawn
    int drop_min = 0, drop_max = 0;  // how many treasures a win brings
    int event_point = 0, sympathy_exp = 0, sage_league_exp = 0;
  };

  CaulisDungeonDisasterTable() = default;
  explicit CaulisDungeonDisasterTable(const Sheet& sheet);
  const Info& GetInfo(int dungeon_id, int rank) const;  // or an empty row

 private:
  std::vector<Info> info;
};

class CaulisDisasterGroupTable {
 public:
  struct Info {
    int disaster_group_id = 0, disaster_id = 0;
    int lottery_rate = 0;  // its weight in the draw
  };

  CaulisDisasterGroupTable() = default;
  explicit CaulisDisasterGroupTable(const Sheet& sheet);
  const Info& GetInfo(int disaster_group_id, int disaster_id) const;  // or an empty row
  std::vector<Info> GetInfoList(int disaster_group_id) const;

 private:
  std::vector<Info> info;
};

class CaulisDisasterTable {
 public:
  struct Info {
    int disaster_id = 0;
    std::string name;
    int model_no = 0;  // the number of its model and its icon
    int hp = 0;
    int power_min = 0, power_max = 0;
    int evasion_rate = 0;  // the chance that the disaster hits the party, in per cent (despite the name)
    int hit_rate = 0;      // the chance that the party hits the disaster, in per cent
  };

  CaulisDisasterTable() = default;
  explicit CaulisDisasterTable(const Sheet& sheet);
  const Info& GetInfo(int disaster_id) const;  // or an empty row

 private:
  std::vector<Info> info;
};

// The characteristics that count against the disasters of each rank in an event. The column `rank` also holds
// DungeonIds: such a row has the characteristics that count in that ordeal room.
class CaulisDisasterRankTable {
 public:
  struct Info {
    EventId event_id{};
    int rank = 0;
    int characteristic_group_id = 0;  // a group of CaulisCharacteristicGroupTable
    int characteristic_prob = 0;      // not used
  };

  CaulisDisasterRankTable() = default;
  explicit CaulisDisasterRankTable(const Sheet& sheet);
  const Info& GetInfo(EventId event_id, int rank) const;  // or an empty row
  std::vector<Info> GetInfoList(EventId event_id) const;
  std::vector<int> GetCharacteristicGroupIds(EventId eventId) const;

 private:
  std::vector<Info> info;
};

class CaulisCharacteristicGroupTable {
 public:
  struct Info {
    int characteristic_group_id = 0, no = 0;  // no: the row's number within the group
    CharacteristicId characteristic_id{};
  };

  CaulisCharacteristicGroupTable() = default;
  explicit CaulisCharacteristicGroupTable(const Sheet& sheet);
  const Info& GetInfo(int characteristicGroupID, int no) const;  // or an empty row
  std::vector<Info> GetInfo(int characteristicGroupID) const;
  std::vector<CharacteristicId> GetCharacteristicIds(const std::vector<int>& characteristicGroupID) const;

 private:
  std::vector<Info> info;
};

}  // namespace Manager
