/*
 * Answers questions about the tower's slots by looking them up in the store for the current event.
 * Nothing is cached here, so each call sees the store as it is at that moment. OutdatedSlots alone
 * works purely on the two lists it is given.
 */
#include "caulis/explore/slots.h"

#include "data/caulis/beast_tables.h"
#include "data/caulis/caulis_info.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"

using namespace Manager;

namespace Explore {

const CaulisEventDataInfo& Event() { return Store().caulisEventDataTable->GetInfo(Store().event_info->GetEventId()); }

EventCaulisEventInfo& Explorations() { return *Store().EventCaulisEventInfo; }
const Slot& SlotOf(int slotId) { return Store().caulisExploreSlotTable->GetSlotInfo(slotId); }
const SlotTime& TimeOf(int slotId, int timeNo) {
  return Store().caulisExploreSlotTimeTable->GetSlotTimeDateInfo(slotId, timeNo);
}

std::vector<int> PartyOf(int slotId) {
  std::vector<int> rows = Explorations().GetPartyChars(slotId);
  // With no party stored, the list still has its full length, 1 place for a beast slot and 3
  // otherwise, so callers can index it.
  if (rows.empty()) rows.resize(SlotOf(slotId).IsForBeast() ? 1 : 3, noPartyMember);
  return rows;
}

std::optional<int> RewardsLeftIn(int slotId) {
  return RewardsLeft(Store().caulisExploreSlotTable->GetRewardCountLimit(slotId),
                     Store().caulis_info->GetExploreGetRewardCount(slotId));
}

int SympathyLeft() {
  return Store().caulisSympathyTable->ExpToLastLevel(Store().caulis_info->caulis_common.sympathy_exp);
}

// Beast 3 has the sprite minitalk_icon_1003.
std::string BeastIcon() { return fmt::format("minitalk_icon_{}", int(Event().beast_id) + 1000); }

std::vector<int> OutdatedSlots(const SlotNames& before, const SlotNames& now) {
  std::vector<int> slots;
  // Only slots known before can be outdated. From {1: A, 2: B} to {1: A, 2: C, 3: D} the result is
  // just 2; slot 3 is new and is not listed.
  for (const auto& [slot, name] : before)
    if (!now.contains(slot) || now.Get(slot) != name) slots.push_back(slot);
  return slots;
}

}  // namespace Explore
