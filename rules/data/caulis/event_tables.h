// The tables of the Caulis event (see caulis_ids.h): its constants, its character and beast, its bonuses, tasks and
// talks.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/caulis/caulis_ids.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class EventEffectiveType : int32_t;

class CaulisGlobalTable {
 public:
  CaulisGlobalTable() = default;
  explicit CaulisGlobalTable(const Sheet& sheet);

  int GetValue(int id) const { return dict.Get(id); }  // 0 without such a constant

  // The item that can be exchanged for the event's keys.
  ItemID GetExChangeCaulisKeyItemId() const { return ItemID(GetValue(6)); }
  int GetExchangeKeyRate() const { return GetValue(7); }  // the keys for each such item
  // The number up to which contact points recover with time.
  int GetNaturalRecoveryMax() const { return GetValue(8); }
  int GetRecoveryContactPointIntervalMinutes() const { return GetValue(9); }
  int GetRecoverySatietyIntervalMinutes() const { return GetValue(10); }
  int GetSatietyDegreeMax() const { return GetValue(11); }
  int GetUseFoodItemCount() const { return GetValue(12); }  // the number of food items for one feeding
  // The limit of the total event bonus of a training party, in per cent.
  int GetCaulisTokkouLimit() const { return GetValue(13); }
  // The limit of the event bonus of a friend's card, in per cent.
  int GetCaulisFriendTokkouLimit() const { return GetValue(14); }
  int GetContinueManaIshiCount() const { return GetValue(15); }  // the mana stones for going on after a defeat
  int GetHealValue() const { return GetValue(17); }              // per cent of the HP, like the next two
  int GetResurrectionHealValuePercentage() const { return GetValue(18); }
  int GetResurrectionAllHealValuePercentage() const { return GetValue(19); }  // for each member if all are revived
  int GetTreasureDropProbability() const { return GetValue(20); }  // in per cent; otherwise the room has a trap
  int GetBeastHealPercentuale() const { return GetValue(21); }
  // How many disasters on a map have the event's characteristic.
  int GetYakusaiEventCharacteristAppearCount() const { return GetValue(22); }
  int GetKakuseiCharaBasePower() const { return GetValue(23); }
  // The character's score, divided by this, is added to the base power.
  int GetKakuseiCharaPowerCoefficient() const { return GetValue(24); }
  // Two strikes can open a battle. A member whose characteristic counts against the disaster strikes with its power,
  // multiplied by the value for the characteristic's rank and divided by GetFirstStrikeValue. The beast strikes with
  // the party's power, divided by GetBeastSurpriseAttackKeyValue.
  int GetFirstStrikeValue_N_Rarity() const { return GetValue(25); }
  int GetFirstStrikeValue_R_Rarity() const { return GetValue(26); }
  int GetFirstStrikeValue_SR_Rarity() const { return GetValue(27); }
  int GetFirstStrikeValue_SSR_Rarity() const { return GetValue(28); }
  int GetFirstStrikeValue() const { return GetValue(29); }
  int GetBeastSurpriseAttackKeyValue() const { return GetValue(30); }

 private:
  OrderedMap<int, int> dict;
};

struct CaulisEventDataInfo {
  EventId event_id{};
  CharaId character_id{};
  BeastId beast_id{};
  int caulis_key_id = 0;  // the item that opens the ordeal rooms
  int prologue_id = 0;
  std::vector<int> epilogue_ids;
  DateTime epilogue_window_end;  // not used
  CharacteristicId event_characteristic_id{};
  int caulis_drop_group_id_dungeon = 0, caulis_drop_group_id_explore = 0, caulis_drop_group_id_beast_interaction = 0;
  MissionCharaId beast_interaction_mission_character_id{};  // the figure that is shown beside the beast
  DateTime key_rate_open_time;  // when the timed key rates open (see CaulisDungeonKeyRateTable)
};

// Lookups of an unknown event throw std::out_of_range.
class CaulisEventDataTable {
 public:
  CaulisEventDataTable() = default;
  explicit CaulisEventDataTable(const Sheet& sheet);

  bool IsCaulisEventId(EventId id) const { return dict.contains(id); }
  const CaulisEventDataInfo& GetInfo(EventId id) const { return dict.at(id); }
  CharaId GetCharaId(EventId id) const { return GetInfo(id).character_id; }
  BeastId GetBeastId(EventId id) const { return GetInfo(id).beast_id; }
  int GetCaulisKeyId(EventId id) const { return GetInfo(id).caulis_key_id; }
  int GetPrologueId(EventId id) const { return GetInfo(id).prologue_id; }
  const std::vector<int>& GetEpilogueIds(EventId id) const { return GetInfo(id).epilogue_ids; }
  CharacteristicId GetEventCharacteristicId(EventId id) const { return GetInfo(id).event_characteristic_id; }
  MissionCharaId GetMissionCharaId(EventId id) const { return GetInfo(id).beast_interaction_mission_character_id; }
  DateTime GetKeyRateOpenTime(EventId id) const { return GetInfo(id).key_rate_open_time; }

 private:
  OrderedMap<EventId, CaulisEventDataInfo> dict;
};

// The cards and awakened characters that have a bonus in an event.
class CaulisEventEffective {
 public:
  struct Info {
    EventId event_id{};
    int key_id = 0;  // the id of the card or mission character
    EventEffectiveType type{};
    int effect_type = 0;
    std::vector<int> effect_key;  // not used; nor are effect_type and effect_id
    int effect_id = 0;
    int effect_value_id = 0;  // a key of CaulisEventEffectValue
  };

  CaulisEventEffective() = default;
  explicit CaulisEventEffective(const Sheet& sheet);
  std::vector<Info> GetInfo(EventId event_id, int key_id, EventEffectiveType type, int effect_type) const;
  std::vector<Info> GetInfos(EventId event_id) const;
  std::vector<EventId> GetEventIds(int key_id, EventEffectiveType type) const;
  // A key of CaulisEventEffectValue; 0: it has no bonus.
  int GetCardEffectValueId(int key_id, EventEffectiveType type, EventId event_id) const;

 private:
  std::vector<Info> infos;
};

// The sizes of the bonuses, by the card's limit breaks.
class CaulisEventEffectValue {
 public:
  struct Info {
    int effect_value_id = 0;
    int limit_break_count = 0;
    int value = 0;  // the bonus in hundredths of a per cent
  };

  CaulisEventEffectValue() = default;
  explicit CaulisEventEffectValue(const Sheet& sheet);
  std::vector<Info> GetInfo(int effect_value_id, int limit_break_count) const;
  float GetPercent(int effect_value_id, int limit_break_count) const;  // 0 without a row

 private:
  std::vector<Info> infos;
};

class CaulisTaskTable {
 public:
  struct Info {
    int ID = 0, no = 0;  // the task, and its step, as a task can have several
    std::string title, description;
    int tab = 0;  // 1: a daily task
    // What the task counts. 1: completed runs, 2: disasters beaten, 3: contacts with the beast, 4: explorations, 5: the
    // sympathy level, 6: training runs, 7: missions, 14: completed daily tasks.
    int type = 0;
    int value_1 = 0, value_2 = 0;  // not used
    int num = 0;                   // the count that completes the task
    RewardGroupId reward_group_id{};
    int caulis_scenario_id = 0;  // the story that finishing it opens
    EventId event_id{};
  };

  CaulisTaskTable() = default;
  explicit CaulisTaskTable(const Sheet& sheet);

  const Info* GetInfoWithScenarioId(EventId event_id, int scenario_id) const;  // or null
  const Info& GetInfo(int id) const;                                           // the task's first step, or an empty row
  const Info& GetInfoByIdAndNo(int id, int no) const;                          // or an empty row
  std::vector<Info> GetInfosByEventId(EventId event_id) const;
  const std::vector<Info>& GetInfos() const { return info; }

 private:
  std::vector<Info> info;
};

struct CaulisMiniTalkInfo {
  int Id = 0;
  std::string sub_title;
  EventId event_id{};
  int sympathy_stage = 0;    // the stage of sympathy that opens the talk
  int unlock_key_count = 0;  // from key_open_date on, so many keys open it; without that date, keys never do
  DateTime key_open_date;
};

// Short conversations with the beast. Lookups of an unknown talk throw std::out_of_range.
class CaulisMiniTalkTable {
 public:
  CaulisMiniTalkTable() = default;
  explicit CaulisMiniTalkTable(const Sheet& sheet);

  bool Has(int id) const { return dict.contains(id); }
  const CaulisMiniTalkInfo& GetInfo(int id) const { return dict.at(id); }
  const std::string& GetSubTitle(int id) const { return GetInfo(id).sub_title; }
  int GetSympathyStage(int id) const { return GetInfo(id).sympathy_stage; }
  int GetUnlockKeyCount(int id) const { return GetInfo(id).unlock_key_count; }
  int GetIdBySympathyStage(EventId event_id, int stage) const;  // the talk that this stage opens, or 0
  std::vector<CaulisMiniTalkInfo> GetInfoList(EventId event_id) const;
  bool IsKeyOpen(int id) const;  // whether keys can open the talk by now

 private:
  OrderedMap<int, CaulisMiniTalkInfo> dict;
};

}  // namespace Manager
