// What the store says about the tower's slots.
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
const SlotTime& TimeOf(int slotId, int timeNo);
std::vector<int> PartyOf(int slotId);          // row ids, by place; empty places when nobody was ever chosen
std::optional<int> RewardsLeftIn(int slotId);  // today; none without a limit
std::string BeastIcon();                       // a sprite of "minitalk_icon_sheet"

// The slots whose remembered choices count no longer: they have gone, or another slot has taken their number.
using SlotNames = OrderedMap<int, std::string>;
std::vector<int> OutdatedSlots(const SlotNames& before, const SlotNames& now);

}  // namespace Explore
