/*
 * Answers questions about a player's event record: who is in an exploration or dungeon party, and
 * whether a slot is free, exploring or finished. Explorations are kept in two lists joined by
 * slot_id, one for the members and one for the finish times, and a change to the members leaves
 * the times alone. A slot's state isn't stored but worked out from its finish time and ServerNow()
 * at each call.
 */
#include "data/caulis/event_caulis_event_info.h"

#include <numeric>

#include "core/contains.h"
#include "data/caulis/event_tables.h"
#include "data/master/lookups.h"
#include "data/master/server_now.h"
#include "data/mission/character_info_base.h"

namespace Manager {

// ---- characters

int CaulisPowerOf(const CharacterInfoBase& chara, const CaulisGlobalTable& constants) {
  // At least 1, since a missing constant reads as 0 and would divide by zero. The fraction is
  // dropped: base 100, score 2599 and coefficient 50 give 100 + 51 = 151.
  const int coefficient = std::max(1, constants.GetKakuseiCharaPowerCoefficient());
  return constants.GetKakuseiCharaBasePower() + chara.score / coefficient;
}

int CaulisHpOf(const CharacterInfoBase& chara) {
  return std::accumulate(chara.commu_bonus.begin(), chara.commu_bonus.end(), 0);
}

bool EventCaulisEventInfo::IsSetPartyChara(int rowId) const {
  return std::ranges::any_of(caulis_explore_party,
                             [&](const auto& party) { return Contains(party.party_chars, rowId); });
}

bool EventCaulisEventInfo::IsSetDungeonParty(int rowId) const {
  return Contains(caulis_dungeon_party.PartyRowIdList(), rowId);
}

// ---- the party of the ordeal rooms

bool CaulisEventParty::IsCompletePartyMember() const { return !Contains(rowIds, noPartyMember); }

int CaulisEventParty::TotalRemainHp() const { return std::accumulate(RemainHps.begin(), RemainHps.end(), 0); }
int CaulisEventParty::TotalMaxHp() const { return std::accumulate(MaxHps.begin(), MaxHps.end(), 0); }

// ---- the record

std::vector<int> EventCaulisEventInfo::GetPartyChars(int slot_id) const {
  return FirstWith(caulis_explore_party, &CaulisExplorePartyInfo::slot_id, slot_id).party_chars;
}

void EventCaulisEventInfo::UpdateCaulisExplorePartyInfo(int slotId, std::vector<int> partyIds) {
  const auto party = std::ranges::find(caulis_explore_party, slotId, &CaulisExplorePartyInfo::slot_id);
  // A slot that has a party keeps its row and gets new members, so this never adds a second row
  // for a slot.
  if (party == caulis_explore_party.end())
    caulis_explore_party.push_back({slotId, std::move(partyIds)});
  else
    party->party_chars = std::move(partyIds);
}

static bool IsFinished(const CaulisExploreSlotFinishTimeInfo& slot) { return slot.finish_time <= ServerNow(); }

EventCaulisEventInfo::SlotState EventCaulisEventInfo::IsSlotExploring(int slotId) const {
  const auto* slot = FindRow(caulis_explore_slot_finish_time, &CaulisExploreSlotFinishTimeInfo::slot_id, slotId);
  // The finish time alone decides: a slot with a party but without a finish time is Free.
  if (!slot) return Free;
  return IsFinished(*slot) ? Finished : Exploring;
}

CaulisExploreSlotFinishTimeInfo EventCaulisEventInfo::GetExploreSlotFinishTimeInfo(int slotId) const {
  return FirstWith(caulis_explore_slot_finish_time, &CaulisExploreSlotFinishTimeInfo::slot_id, slotId);
}

bool EventCaulisEventInfo::HaveEndExploreSlot() const {
  return std::ranges::any_of(caulis_explore_slot_finish_time, IsFinished);
}

}  // namespace Manager
