/*
 * Turns the state of a run into JSON text and back, and holds the edits of that state that must
 * keep several members in step. For each record, one overload of Each names its members; Writer
 * and Reader both walk that list, so both directions use the same names. ReadSave fills a default
 * record through Reader and then checks the links between members before it hands the record out.
 * FinishRoom and DeleteBattleResult keep links that ReadSave demands.
 */
#include "caulis/dungeon/rules/dungeon_save.h"

#include "core/json.h"
#include "core/log.h"
#include "util/collections.h"

using namespace Manager;

namespace CaulisEvent {

namespace {

using RoomDetail = CaulisDungeonProcessData::RoomDetail;

// ---- the members of each record, for writing as well as reading

void Each(auto& member, auto& row, const CaulisDungeonMap::Info*) {
  member("map_id", row.map_id);
  member("phase_id", row.phase_id);
  member("space_no", row.space_no);
  member("quest_type", row.quest_type);
  member("yakusai_characteristic", row.yakusai_characteristic);
  member("selected_disaster_rank", row.selected_disaster_rank);
  member("boss_flag", row.boss_flag);
  member("disaster_ranks", row.disaster_ranks);
}

void Each(auto& member, auto& room, const RoomDetail*) {
  member("phase_id", room.phase_id);
  member("space_no", room.space_no);
  member("quest_type", room.quest_type);
  member("treasure_type", room.treasure_type);
  member("drop_n", room.drop_n);
  member("drop_r", room.drop_r);
  member("disaster_rank", room.disaster_rank);
  member("beast_interaction_no", room.beast_interaction_no);
  member("drop_rarity_beast_skill", room.drop_rarity_beast_skill);
}

void Each(auto& member, auto& report, const BattleReport*) {
  member("disaster_id", report.disaster_id);
  member("party_power", report.party_power);
  member("first_attack_index", report.first_attack_index);
  member("attack_skill_bonus_power", report.attack_skill_bonus_power);
  member("damage_from_party", report.damage_from_party);
  member("damage_from_disaster", report.damage_from_disaster);
  member("attack_skill_value", report.attack_skill_value);
  member("defence_skill_value", report.defence_skill_value);
  member("turn_count", report.turn_count);
  member("model_no", report.model_no);
}

void Each(auto& member, auto& disaster, const CaulisDisasterTable::Info*) {
  member("disaster_id", disaster.disaster_id);
  member("name", disaster.name);
  member("model_no", disaster.model_no);
  member("hp", disaster.hp);
  member("power_min", disaster.power_min);
  member("power_max", disaster.power_max);
  member("evasion_rate", disaster.evasion_rate);
  member("hit_rate", disaster.hit_rate);
}

void Each(auto& member, auto& result, const BattleResult*) {
  // Only Writer stores this value; Reader drops it, and isWin() works it out again from the loaded
  // members. While reading, isWin() still runs here, on a result that has only its defaults, so it
  // must cope with that.
  member.Computed("isWin", result.isWin());
  member("battleReport", result.battleReport);
  member("disasterHp", result.disasterHp);
  member("isSurpriseAttack", result.isSurpriseAttack);
  member("surpriseAttackDamage", result.surpriseAttackDamage);
  member("isFirstStrike", result.isFirstStrike);
  member("firstStrikeIndex", result.firstStrikeIndex);
  member("firstStrikeDamage", result.firstStrikeDamage);
  member("disasterDamageList", result.disasterDamageList);
  member("allKaihiCharaList", result.allKaihiCharaList);
  member("charaHpDict", result.charaHpDict);
}

void Each(auto& member, auto& info, const BattleInfo*) {
  member("battleReport", info.battleReport);
  member("canSurpriseAttackAndFirstStrike", info.canSurpriseAttackAndFirstStrike);
  member("remainHp", info.remainHp);
  member("remainCharaHpDict", info.remainCharaHpDict);
  member("skillValueDict", info.skillValueDict);
  member("charaPowerList", info.charaPowerList);
  member("charaRowIdList", info.charaRowIdList);
  member("disasterInfo", info.disasterInfo);
  member("disasterWeakCharactaristicId", info.disasterWeakCharactaristicId);
  member("isSuperiorDisaster", info.isSuperiorDisaster);
}

// The strings are the save's format, odd spellings such as battelReport included. If one were
// changed, Reader would skip that member in texts written before, and it would silently fall back
// to its default.
void Each(auto& member, auto& save, const DungeonSaveData*) {
  member("mapId", save.mapId);
  member("playDungeonId", save.playDungeonId);
  member("mapInfos", save.mapInfos);
  member("clearedPhaseId", save.clearedPhaseId);
  member("clearedRoomId", save.clearedRoomId);
  member("clearedRoomDetails", save.clearedRoomDetails);
  member("partyMiniKyaraIds", save.partyMiniKyaraIds);
  member("partyHp", save.partyHp);
  member("skillValues", save.skillValues);
  member("NormalItemCount", save.NormalItemCount);
  member("RareItemCount", save.RareItemCount);
  member("BeastSkillCount", save.BeastSkillCount);
  member("LastGetBlessingType", save.LastGetBlessingType);
  member("NewBeastBlessingType", save.NewBeastBlessingType);
  member("battelReport", save.battelReport);
  member("actualPhaseid", save.actualPhaseid);
  member("actualRoomId", save.actualRoomId);
  member("nextPhaseId", save.nextPhaseId);
  member("nextRoomId", save.nextRoomId);
  member("battleResult", save.battleResult);
  member("battleInfo", save.battleInfo);
  member("disasterRank", save.disasterRank);
  member("useKeyRate", save.useKeyRate);
  member("usedRetries", save.usedRetries);
}

// ---- writing

template <class T>
concept Scalar = std::integral<T> || std::is_enum_v<T> || std::same_as<T, std::string>;

struct Writer {
  Json json = Json::Object();
  void operator()(std::string_view name, const auto& value) { json.Set(name, Of(value)); }
  void Computed(std::string_view name, bool value) { json.Set(name, value); }

  template <class T>
  static Json Of(const T& value) {
    // Whatever is neither a scalar nor caught by an overload below counts as a record and needs
    // its own Each, or this doesn't compile.
    if constexpr (Scalar<T>) {
      return Json(value);
    } else {
      Writer members;
      // The null pointer is only a tag that selects the overload of Each by type. The record
      // itself is passed as auto, so that it can be const here and writable in Reader.
      Each(members, value, static_cast<const T*>(nullptr));
      return members.json;
    }
  }
  template <class T>
  static Json Of(const std::optional<T>& value) {
    return value ? Of(*value) : Json(nullptr);
  }
  template <class T>
  static Json Of(const std::vector<T>& items) {
    return List(items);
  }
  template <size_t count>
  static Json Of(const std::array<int, count>& items) {
    return List(items);
  }
  static Json Of(const OrderedMap<int, int>& map) {
    // A map becomes two lists linked by position: 0 → 30 and 2 → 12 are stored as keys [0, 2] and
    // values [30, 12].
    IntIntDictionary lists;
    lists.FromDictionary(map);
    return Json::Object({{"keys", List(lists.keys)}, {"values", List(lists.values)}});
  }
  static Json List(const auto& items) {
    Json list = Json::ItemList();
    for (const auto& item : items) list.Add(Of(item));
    return list;
  }
};

// ---- reading; members that the text lacks keep their default values

struct Reader {
  const Json& json;
  void operator()(std::string_view name, auto& value) const {
    if (json.Members().contains(std::string(name))) Read(json[name], value);
  }
  void Computed(std::string_view, bool) const {}

  template <class T>
  static void Read(const Json& from, T& value) {
    // bool must come before Scalar, which it also satisfies: that branch would ask for a number
    // where the text holds true or false.
    if constexpr (std::same_as<T, bool>) {
      value = from.Bool();
    } else if constexpr (std::same_as<T, std::string>) {
      value = from.String();
    } else if constexpr (Scalar<T>) {
      value = T(from.Int());
    } else {
      const Reader members{from};
      Each(members, value, static_cast<const T*>(nullptr));
    }
  }
  template <class T>
  static void Read(const Json& from, std::optional<T>& value) {
    // Emptied first, so that null leaves no old value behind.
    value.reset();
    if (!from.IsNull()) Read(from, value.emplace());
  }
  template <class T>
  static void Read(const Json& from, std::vector<T>& items) {
    items.clear();
    for (const Json& item : from.Items()) Read(item, items.emplace_back());
  }
  template <size_t count>
  static void Read(const Json& from, std::array<int, count>& items) {
    // A list that is too short is logged and the array keeps what it had: two numbers for partyHp
    // leave {0, 0, 0}. Of a longer list, only the first count items are taken.
    if (from.Items().size() < count) return Log::Info("異常な値です。{}", from.Write());
    for (size_t i = 0; i < count; ++i) items[i] = from.Items()[i].Int();
  }
  static void Read(const Json& from, OrderedMap<int, int>& map) {
    IntIntDictionary lists;
    Read(from["keys"], lists.keys);
    Read(from["values"], lists.values);
    if (lists.keys.size() != lists.values.size()) throw JsonError("a map has as many keys as values");
    map = lists.ToDictionary();
  }
};

void RequireMembers(const DungeonSaveData& save) {
  // The result and the info of a battle are valid only together. This check also allows the access
  // to battleResult below once battleInfo is known to be set.
  if (save.battleResult.has_value() != save.battleInfo.has_value()) throw JsonError("half a battle");
  if (!save.battleInfo) return;
  // The keys are positions in the party: with three entries in partyHp, 0 to 2 pass and 3 throws.
  for (const auto* hps : {&save.battleInfo->remainCharaHpDict, &save.battleResult->charaHpDict})
    for (const auto& [member, hp] : *hps)
      if (member < 0 || size_t(member) >= save.partyHp.size()) throw JsonError("a fourth member");
}

void RequireRoom(const DungeonSaveData& save, DungeonPlace place) {
  const auto isThere = [&](const auto& row) { return DungeonPlace{row.phase_id, row.space_no} == place; };
  if (std::ranges::none_of(save.mapInfos, isThere)) throw JsonError("the party stands nowhere");
}

}  // namespace

std::string WriteSave(const DungeonSaveData& save) { return Writer::Of(save).Write(); }

DungeonSaveData ReadSave(std::string_view text) {
  const auto json = Json::Parse(text);
  if (!json) throw JsonError(json.error());
  DungeonSaveData save;
  Reader::Read(*json, save);
  // A save from before the server's reply has no map to check, so it is returned as it is. An
  // empty object has playDungeonId 0, goes on, and fails in RequireRoom, because mapInfos is
  // empty.
  if (!save.HasBegun() && save.playDungeonId > 0) return save;
  // Must precede the check of Position(): a run without a position starts in phase 1, room 5, as
  // in a new record.
  if (save.actualPhaseid == DungeonSaveData::none) save.actualPhaseid = 1, save.actualRoomId = 5;
  if (save.clearedPhaseId.size() != save.clearedRoomId.size()) throw JsonError("a cleared room lacks half its place");
  RequireRoom(save, save.Position());
  if (save.nextPhaseId != DungeonSaveData::none) RequireRoom(save, {save.nextPhaseId, save.nextRoomId});
  RequireMembers(save);
  return save;
}

// ---- the record

void DungeonSaveData::AddCleardRoomDetail(const RoomDetail& detail) {
  // Recording a room ends the offer of a blessing that was still open.
  NewBeastBlessingType = 0;
  // A replaced entry moves to the end: phases 1, 2 become 2, 1 if phase 1 is recorded again. The
  // argument must not be an element of this list, as it is copied only after the erasing.
  std::erase_if(clearedRoomDetails, [&](const RoomDetail& other) { return other.phase_id == detail.phase_id; });
  clearedRoomDetails.push_back(detail);
}

void DungeonSaveData::FinishRoom(const RoomDetail& detail) {
  AddCleardRoomDetail(detail);
  // Both lists grow with each call, which keeps them the same length, as ReadSave requires.
  clearedPhaseId.push_back(actualPhaseid = detail.phase_id);
  clearedRoomId.push_back(actualRoomId = detail.space_no);
  // Compares with the new position, so it must come last. A choice of some other room stays.
  if (Position() == DungeonPlace{nextPhaseId, nextRoomId}) SetNextRoom({none, none});
}

// Clears both halves at once, since ReadSave refuses a save that has only one.
void DungeonSaveData::DeleteBattleResult() {
  battleResult.reset();
  battleInfo.reset();
  disasterRank = 0;
}

// Filters a copy, so the stored list stays complete; the order, newest first, is kept.
std::vector<BattleReport> DungeonSaveData::GetBattleReportExclusionNotBattle() const {
  std::vector<BattleReport> reports = battelReport;
  std::erase_if(reports, [](const BattleReport& report) { return report.disaster_id == 0 || report.turn_count == 0; });
  return reports;
}

}  // namespace CaulisEvent
