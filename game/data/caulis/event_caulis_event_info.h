// EventCaulisEventInfo: the player's parties in the Caulis event, and their current explorations. Replies send it as a
// part of the event.
#pragma once

#include "core/date_time.h"
#include "data/caulis/caulis_ids.h"
#include "util/ids.h"

class Json;

namespace Manager {

constexpr int noPartyMember = -1;  // the row id of an empty place
constexpr size_t caulisPartySize = 3;

// The party of three that enters the ordeal rooms, with its power and HP.
class CaulisEventParty {
 public:
  CaulisEventParty() : CaulisEventParty(std::vector<int>()) {}
  // Adds empty places to fewer than three ids, and ignores further ones.
  explicit CaulisEventParty(std::vector<int> rowIds);

  void UpdatePartyData();  // computes the values again after a member has changed; the remaining HP become 0
  const std::vector<int>& PartyRowIdList() const { return rowIds; }
  bool IsCompletePartyMember() const;
  void SetRowId(ContinuousBattlePartyPos pos, int rowId);
  void SetRowIds(std::vector<int> ids) { *this = CaulisEventParty(std::move(ids)); }

  // MissionCharaId::none for an empty place.
  MissionCharaId GetMissionCharaId(ContinuousBattlePartyPos partyPos) const;
  std::vector<MissionCharaId> GetMissionCharaIds() const;  // one for each place
  std::vector<CharaId> GetCharaIds() const;

  int TotalRemainHp() const;
  int TotalMaxHp() const;
  void SetRemainHps(int index, int remainHp) { RemainHps.at(size_t(index)) = remainHp; }

  std::vector<int> CharaPowerList;  // only of the members: it has no elements for empty places, unlike the HP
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
  int slot_id = 0;       // counted from 1
  int slot_time_no = 0;  // the exploration's length: a row of CaulisExploreSlotTimeTable
  bool mp_boost_flag = false;
  DateTime finish_time;
};

struct EventCaulisEventInfo {
  EventCaulisEventInfo() = default;
  explicit EventCaulisEventInfo(const Json& event);

  // ---- characters
  static int GetBasicHpOfMissionChara(int rowId);
  static int CalcBasePower(int rowId);
  // How many of the character's characteristics count in the ordeal room for which the player prepares.
  static int CalcCharacteristic(int rowId);
  bool IsSetPartyChara(int rowId) const;  // whether the character is in a party for explorations, under way or not
  // Whether the character is in the party for the ordeal rooms.
  bool IsSetDungeonParty(int rowId) const;

  // ---- explorations
  std::vector<int> GetPartyChars(int slot_id) const;  // the row ids of the slot's party; empty if it has none
  void UpdateCaulisExplorePartyInfo(int slotId, std::vector<int> partyIds);
  enum SlotState { Free, Exploring, Finished };
  SlotState IsSlotExploring(int slotId) const;
  CaulisExploreSlotFinishTimeInfo GetExploreSlotFinishTimeInfo(int slotId) const;  // or an empty one
  bool HaveEndExploreSlot() const;  // whether any exploration is finished
  // These two also schedule the device's notifications again.
  void UpdateCaulisExploreSlotFinishTime(int slotId, int slotTimeNo, bool mpBoostFlag, DateTime finishTime);
  void RemoveCaulisExploreSlotFinishTime(int slotId);

  CaulisEventParty caulis_dungeon_party;
  std::vector<CaulisExplorePartyInfo> caulis_explore_party;
  // The explorations whose rewards the player hasn't collected yet.
  std::vector<CaulisExploreSlotFinishTimeInfo> caulis_explore_slot_finish_time;
};

}  // namespace Manager
