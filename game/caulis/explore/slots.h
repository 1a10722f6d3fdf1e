// Reads the state of the tower's slots from the store.
#pragma once

#include "data/caulis/explore_rules.h"

namespace Manager {
struct CaulisEventDataInfo;
struct EventCaulisEventInfo;
}  // namespace Manager

namespace Explore {

using Slot = Manager::CaulisExploreSlotTable::SlotDateInfo;
using SlotTime = Manager::CaulisExploreSlotTimeTable::SlotTimeDateInfo;

const Manager::CaulisEventDataInfo& Event();
Manager::EventCaulisEventInfo& Explorations();
const Slot& SlotOf(int slotId);
const SlotTime& TimeOf(int slotId, int timeNo);  // timeNo: the length that the player has chosen, from 1
std::vector<int> PartyOf(int slotId);            // row ids by place; all places are empty if nobody was ever chosen
std::optional<int> RewardsLeftIn(int slotId);  // how many more rewards the slot gives today; none if there is no limit
int SympathyLeft();                            // how much more the beast's sympathy can rise
std::string BeastIcon();                       // the beast's sprite in "minitalk_icon_sheet"

// Returns the slots whose stored choices are out of date, because the slot is gone or its number now belongs to another
// slot.
using SlotNames = OrderedMap<int, std::string>;  // by the slots' ids
std::vector<int> OutdatedSlots(const SlotNames& before, const SlotNames& now);

}  // namespace Explore
