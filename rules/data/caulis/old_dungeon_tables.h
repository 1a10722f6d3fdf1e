// The dungeons of the former event of consecutive battles, whose screens are in former/caulis. The Caulis event's
// ordeal rooms have replaced them.
#pragma once

#include "core/ordered_map.h"
#include "data/caulis/caulis_ids.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class DungeonBuffId : int32_t {};
enum class DungeonEffectId : int32_t {};

// A member's power is BasePower, plus its score multiplied by PlusPower and divided by MinusPower.
enum class DungeonGlobalId : int32_t { continueManaIshi = 6, BasePower, MinusPower, PlusPower, PaidItemId };

class DungeonGlobal {
 public:
  DungeonGlobal() = default;
  explicit DungeonGlobal(const Sheet& sheet);
  int GetValue(DungeonGlobalId id) const { return dic.Get(id); }

 private:
  OrderedMap<DungeonGlobalId, int> dic;
};

// What the rooms of a dungeon do, by the buff that they give.
class DungeonSpace {
 public:
  struct Info {
    CaulisRoomType roomType{};
    DungeonEffectId effectType{};
    int buffValue = 0;
  };

  DungeonSpace() = default;
  explicit DungeonSpace(const Sheet& sheet);
  const Info& GetInfo(DungeonBuffId id) const { return dic.Get(id); }  // or an empty row

 private:
  OrderedMap<DungeonBuffId, Info> dic;
};

class DungeonReward {
 public:
  enum class Type : int32_t { None, EnemyCount, BossCount, GridCount, DungeonClearCount };
  struct Info {
    int id = 0;
    std::string title;
    DungeonReward::Type type{};
    int value = 0, num = 0;  // num: how many clears, enemies and so on earn the reward
    RewardGroupId reward_group_id{};
  };

  DungeonReward() = default;
  explicit DungeonReward(const Sheet& sheet);
  const std::vector<Info>& GetEventInfos(EventId id) const { return dic.Get(id); }
  const Info& GetInfo(EventId event, int id) const;  // or an empty row

 private:
  OrderedMap<EventId, std::vector<Info>> dic;
};

class EventDungeon {
 public:
  struct Info {
    DungeonId id{};
    std::string name;
    int challenge_item_id = 0, challenge_item_num = 0;
    int key_dungeon = 0, key_clear_count = 0;
    MissionCharaId key_mission_chara_id{};
    int prologue_scenario_id = 0, epilogue_scenario_id = 0;
  };

  EventDungeon() = default;
  explicit EventDungeon(const Sheet& sheet);
  const std::vector<Info>& GetInfoList(EventId id) const { return dic.Get(id); }
  const Info& GetInfo(EventId eventId, DungeonId dungeonId) const;  // or an empty row
  // The name of the dungeon that has this scenario as its prologue or epilogue; empty if none has.
  const std::string& GetPrologueLevelName(EventId id, int scenarioId) const;
  const std::string& GetEpilogueLevelName(EventId id, int scenarioId) const;

 private:
  OrderedMap<EventId, std::vector<Info>> dic;
};

class DungeonEnemy {
 public:
  struct Info {
    std::string name;
    int model_no = 1;
  };

  DungeonEnemy() = default;
  explicit DungeonEnemy(const Sheet& sheet);
  const std::string& GetName(int id) const { return dic.Get(id).name; }
  int GetModelNo(int id) const { return dic.Get(id).model_no; }

 private:
  OrderedMap<int, Info> dic;
};

class DungeonEffectType {
 public:
  DungeonEffectType() = default;
  explicit DungeonEffectType(const Sheet& sheet);
  const std::string& GetDescription(DungeonEffectId type) const { return dic.Get(type); }

 private:
  OrderedMap<DungeonEffectId, std::string> dic;
};

}  // namespace Manager
