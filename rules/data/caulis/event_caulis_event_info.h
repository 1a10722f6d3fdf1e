// EventCaulisEventInfo: the player's parties in the Caulis event, and the current explorations. It comes with the
// event.
#pragma once

#include "core/date_time.h"
#include "data/caulis/caulis_ids.h"
#include "util/ids.h"

class Json;

namespace Manager {

class CaulisGlobalTable;
struct CharacterInfoBase;

constexpr int noPartyMember = -1;  // a row id
constexpr size_t caulisPartySize = 3;

// A character's values in the ordeal rooms.
int CaulisPowerOf(const CharacterInfoBase& chara, const CaulisGlobalTable& constants);
int CaulisHpOf(const CharacterInfoBase& chara);

// The three characters that enter the ordeal rooms, with the party's values.
class CaulisEventParty {
 public:
  CaulisEventParty() : CaulisEventParty(std::vector<int>()) {}
  explicit CaulisEventParty(std::vector<int> rowIds);  // filled up with, or cut to, three

  void UpdatePartyData();  // after a member has changed; leaves no remaining HP
  const std::vector<int>& PartyRowIdList() const { return rowIds; }
  bool IsCompletePartyMember() const;
  void SetRowId(ContinuousBattlePartyPos pos, int rowId);
  void SetRowIds(std::vector<int> ids) { *this = CaulisEventParty(std::move(ids)); }

  MissionCharaId GetMissionCharaId(ContinuousBattlePartyPos partyPos) const;  // none for an empty place
  std::vector<MissionCharaId> GetMissionCharaIds() const;                     // one for each place
  std::vector<CharaId> GetCharaIds() const;

  int TotalRemainHp() const;
  int TotalMaxHp() const;
  void SetRemainHps(int index, int remainHp) { RemainHps.at(size_t(index)) = remainHp; }

  std::vector<int> CharaPowerList;  // without empty places, unlike the HP
  int TotalPower = 0;
  std::array<int, caulisPartySize> RemainHps{}, MaxHps{};

 private:
  std::vector<int> rowIds;
};

struct CaulisExplorePartyInfo {
  int slot_id = 0;
  std::vector<int> party_chars;  // row ids
};

struct CaulisExploreSlotFinishTimeInfo {
  int slot_id = 0;       // from 1
  int slot_time_no = 0;  // how long it takes: a row of CaulisExploreSlotTimeTable
  bool mp_boost_flag = false;
  DateTime finish_time;
};

struct EventCaulisEventInfo {
  EventCaulisEventInfo() = default;
  explicit EventCaulisEventInfo(const Json& event);

  // ---- characters
  static int GetBasicHpOfMissionChara(int rowId);
  static int CalcBasePower(int rowId);
  static int CalcCharacteristic(int rowId);  // how many of its traits count in the room that is being prepared
  bool IsSetPartyChara(int rowId) const;     // it is in a party that explores, or may
  bool IsSetDungeonParty(int rowId) const;

  // ---- explorations
  std::vector<int> GetPartyChars(int slot_id) const;  // none without a party
  void UpdateCaulisExplorePartyInfo(int slotId, std::vector<int> partyIds);
  enum SlotState { Free, Exploring, Finished };
  SlotState IsSlotExploring(int slotId) const;
  CaulisExploreSlotFinishTimeInfo GetExploreSlotFinishTimeInfo(int slotId) const;  // or an empty one
  bool HaveEndExploreSlot() const;
  // These two plan the notifications anew.
  void UpdateCaulisExploreSlotFinishTime(int slotId, int slotTimeNo, bool mpBoostFlag, DateTime finishTime);
  void RemoveCaulisExploreSlotFinishTime(int slotId);

  CaulisEventParty caulis_dungeon_party;
  std::vector<CaulisExplorePartyInfo> caulis_explore_party;
  std::vector<CaulisExploreSlotFinishTimeInfo> caulis_explore_slot_finish_time;  // of explorations not yet collected
};

}  // namespace Manager
