/*
 * Computes the power, HP and matching characteristics of characters, and keeps the party for the
 * ordeal rooms as well as the explorations of each slot. Parties hold row ids, which are resolved
 * through my_mini when a value is needed. CaulisEventParty recomputes its totals whenever its
 * members change through its own methods. An exploration runs from
 * UpdateCaulisExploreSlotFinishTime until RemoveCaulisExploreSlotFinishTime; in between, comparing
 * its finish time with the server's clock decides whether it is finished.
 */
#include "data/caulis/event_caulis_event_info.h"

#include <numeric>

#include "core/contains.h"
#include "data/caulis/caulis_info.h"
#include "data/caulis/disaster_tables.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/master/lookups.h"
#include "data/master/server_now.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini.h"
#include "data/reply.h"
#include "resources/local_notification_manager.h"

namespace Manager {

// ---- characters

int EventCaulisEventInfo::GetBasicHpOfMissionChara(int rowId) {
  // Row ids start at 1, so an empty place (-1) has 0 HP and no lookup takes place.
  return rowId < 1 ? 0 : CaulisHpOf(*Store().my_mini->GetCardInfo(rowId));
}

int EventCaulisEventInfo::CalcBasePower(int rowId) {
  // There is no check for an empty place as in GetBasicHpOfMissionChara: the caller must pass the
  // row id of a real character.
  return CaulisPowerOf(*Store().my_mini->GetCardInfo(rowId), *Store().caulisGlobalTable);
}

int EventCaulisEventInfo::CalcCharacteristic(int rowId) {
  // The result depends on the room selected at this moment, so it has to be computed again after
  // selectRoomId changes.
  const int room = int(Store().caulisEventOrdealRoomData->selectRoomId);  // the table also has rows for single rooms
  const int group =
      Store().caulis_disaster_rank->GetInfo(Store().event_info->GetEventId(), room).characteristic_group_id;
  const auto chara = Store().my_mini->GetCardInfo(rowId);
  // Counts the entries of the room's group that the character has: if the group lists three and
  // the character has two of them, the result is 2.
  return int(std::ranges::count_if(
      Store().caulis_characteristic_group->GetInfo(group),
      [&](const auto& characteristic) { return Contains(chara->tokusei, characteristic.characteristic_id); }));
}

bool EventCaulisEventInfo::IsSetPartyChara(int rowId) const {
  return std::ranges::any_of(caulis_explore_party,
                             [&](const auto& party) { return Contains(party.party_chars, rowId); });
}

bool EventCaulisEventInfo::IsSetDungeonParty(int rowId) const {
  return Contains(caulis_dungeon_party.PartyRowIdList(), rowId);
}

// ---- the party of the ordeal rooms

CaulisEventParty::CaulisEventParty(std::vector<int> ids) : rowIds(std::move(ids)) {
  // Makes the list exactly three long: {7} becomes {7, -1, -1}, and a fourth id is dropped.
  // UpdatePartyData relies on this, as it uses the places of rowIds as indices into the HP arrays.
  rowIds.resize(caulisPartySize, noPartyMember);
  UpdatePartyData();
}

void CaulisEventParty::UpdatePartyData() {
  // Starts from nothing, because the powers are appended below and an empty place must not keep
  // the HP of its former member.
  CharaPowerList.clear();
  RemainHps = MaxHps = {};
  for (size_t i = 0; i < rowIds.size(); ++i) {
    // The HP stay at the index of the place, while the powers close up. For {7, -1, 9},
    // CharaPowerList has two elements, but MaxHps is filled at 0 and 2 and stays 0 at 1. An index
    // into one therefore doesn't fit the other.
    if (rowIds[i] == noPartyMember) continue;
    CharaPowerList.push_back(EventCaulisEventInfo::CalcBasePower(rowIds[i]));
    MaxHps[i] = EventCaulisEventInfo::GetBasicHpOfMissionChara(rowIds[i]);
  }
  TotalPower = std::accumulate(CharaPowerList.begin(), CharaPowerList.end(), 0);
}

// The constructor fills missing places with noPartyMember, so finding none of them means that all
// three are taken.
bool CaulisEventParty::IsCompletePartyMember() const { return !Contains(rowIds, noPartyMember); }

void CaulisEventParty::SetRowId(ContinuousBattlePartyPos pos, int rowId) {
  if (pos == ContinuousBattlePartyPos::None) return;
  // Any other position outside the three places makes at() throw before the party is changed.
  rowIds.at(size_t(pos)) = rowId;
  UpdatePartyData();
}

MissionCharaId CaulisEventParty::GetMissionCharaId(ContinuousBattlePartyPos partyPos) const {
  const auto place = size_t(partyPos);
  return place < rowIds.size() ? Store().my_mini->GetCardInfo(rowIds[place])->card_id : MissionCharaId::none;
}

std::vector<MissionCharaId> CaulisEventParty::GetMissionCharaIds() const {
  std::vector<MissionCharaId> ids;
  for (const int rowId : rowIds) ids.push_back(Store().my_mini->GetCardInfo(rowId)->card_id);
  return ids;
}

std::vector<CharaId> CaulisEventParty::GetCharaIds() const {
  std::vector<CharaId> ids;
  // Goes from the row id to the form and from there to the character, keeping the order of the
  // places.
  for (const MissionCharaId form : GetMissionCharaIds())
    ids.push_back(Store().mission_character_table->AllRows().Get(form).chara_id);
  return ids;
}

// This is 0 after each UpdatePartyData until SetRemainHps has entered the values, even for a full
// party.
int CaulisEventParty::TotalRemainHp() const { return std::accumulate(RemainHps.begin(), RemainHps.end(), 0); }
int CaulisEventParty::TotalMaxHp() const { return std::accumulate(MaxHps.begin(), MaxHps.end(), 0); }

// ---- the record

EventCaulisEventInfo::EventCaulisEventInfo(const Json& event)
    : caulis_dungeon_party(Reply::IdsOf(event, "caulis_dungeon_party")) {
  for (const Json& party : Reply::ItemsOf(event, "caulis_explore_party"))
    caulis_explore_party.push_back(
        {.slot_id = party.Int("slot_id"), .party_chars = Reply::ToList(party["party_chars"])});
  // The entries are added directly, so reading a reply doesn't schedule notifications, unlike
  // UpdateCaulisExploreSlotFinishTime.
  for (const Json& slot : Reply::ItemsOf(event, "caulis_explore_slot_finish_time"))
    caulis_explore_slot_finish_time.push_back({.slot_id = slot.Int("slot_id"),
                                               .slot_time_no = slot.Int("slot_time_no"),
                                               .mp_boost_flag = slot.Int("mp_boost_flag") == 1,
                                               .finish_time = Reply::ToDate(slot["finish_time"])});
}

std::vector<int> EventCaulisEventInfo::GetPartyChars(int slot_id) const {
  return FirstWith(caulis_explore_party, &CaulisExplorePartyInfo::slot_id, slot_id).party_chars;
}

void EventCaulisEventInfo::UpdateCaulisExplorePartyInfo(int slotId, std::vector<int> partyIds) {
  const auto party = std::ranges::find(caulis_explore_party, slotId, &CaulisExplorePartyInfo::slot_id);
  // Each slot keeps one party: a later choice replaces the members, and the first one for a slot
  // adds an entry.
  if (party == caulis_explore_party.end())
    caulis_explore_party.push_back({slotId, std::move(partyIds)});
  else
    party->party_chars = std::move(partyIds);
}

// The exact finish time already counts as finished.
static bool IsFinished(const CaulisExploreSlotFinishTimeInfo& slot) { return slot.finish_time <= ServerNow(); }

EventCaulisEventInfo::SlotState EventCaulisEventInfo::IsSlotExploring(int slotId) const {
  const auto* slot = FindRow(caulis_explore_slot_finish_time, &CaulisExploreSlotFinishTimeInfo::slot_id, slotId);
  // A slot without an entry is free. A finished exploration keeps its entry, and so occupies the
  // slot, until RemoveCaulisExploreSlotFinishTime is called.
  if (!slot) return Free;
  return IsFinished(*slot) ? Finished : Exploring;
}

CaulisExploreSlotFinishTimeInfo EventCaulisEventInfo::GetExploreSlotFinishTimeInfo(int slotId) const {
  return FirstWith(caulis_explore_slot_finish_time, &CaulisExploreSlotFinishTimeInfo::slot_id, slotId);
}

bool EventCaulisEventInfo::HaveEndExploreSlot() const {
  return std::ranges::any_of(caulis_explore_slot_finish_time, IsFinished);
}

void EventCaulisEventInfo::UpdateCaulisExploreSlotFinishTime(int slotId, int slotTimeNo, bool mpBoostFlag,
                                                             DateTime finishTime) {
  // Appends without looking for an entry of the same slot, and removal erases just one. The slot
  // must therefore be free before a new exploration is entered.
  caulis_explore_slot_finish_time.push_back({slotId, slotTimeNo, mpBoostFlag, finishTime});
  LocalNotificationManager::SetExploreNotification();
}

void EventCaulisEventInfo::RemoveCaulisExploreSlotFinishTime(int slotId) {
  const auto slot =
      std::ranges::find(caulis_explore_slot_finish_time, slotId, &CaulisExploreSlotFinishTimeInfo::slot_id);
  // For a slot without an exploration, nothing changes and the notifications are left as they are.
  if (slot == caulis_explore_slot_finish_time.end()) return;
  caulis_explore_slot_finish_time.erase(slot);
  // Comes after the erasure, so that the list no longer holds the collected exploration when
  // notifications are set.
  LocalNotificationManager::SetExploreNotification();
}

}  // namespace Manager
