/*
 * Loads the exploration slots and the lengths to choose from, and looks them up by slot. The id of
 * a length is its slot's id and repeats, so only id and slot_time_no together name one row.
 */
#include "data/caulis/explore_tables.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::caulisExploreSlotTable> slotSheet(154);
static const SheetOf<&MasterTables::caulisExploreSlotTimeTable> timeSheet(155);

CaulisExploreSlotTable::CaulisExploreSlotTable(const Sheet& sheet) {
  // An empty limit cell becomes -1, no limit, because 0 is a real limit that leaves no rewards.
  for (const Row& row : sheet.EnabledRows())
    slots.push_back({.slot_id = row[0], .slot_type = row[2], .slot_name = row[3], .reward_count_limit = row[4].Or(-1)});
}

const CaulisExploreSlotTable::SlotDateInfo& CaulisExploreSlotTable::GetSlotInfo(int slot_id) const {
  return FirstWith(slots, &SlotDateInfo::slot_id, slot_id);
}

int CaulisExploreSlotTable::GetRewardCountLimit(int slot_id) const {
  const SlotDateInfo* slot = FindRow(slots, &SlotDateInfo::slot_id, slot_id);
  // GetSlotInfo wouldn't do here: its empty row has the limit 0, while an unknown slot has to
  // count as unlimited.
  return slot ? slot->reward_count_limit : -1;
}

CaulisExploreSlotTimeTable::CaulisExploreSlotTimeTable(const Sheet& sheet) {
  // The sheet gives the boost as a factor, but mp_reward_prob holds the added per cent: 1.5
  // becomes (1.5 - 1) * 100 = 50, which GainsOf turns back into 1.5.
  for (const Row& row : sheet.EnabledRows(2))
    times.push_back({.id = row[0],
                     .slot_time_no = row[1],
                     .explore_time_minutes = row[3],
                     .consume_tp = row[4],
                     .consume_mp = row[5],
                     .mp_reward_prob = (row[6].As<float>() - 1) * 100,
                     .caulis_key_count = row[7],
                     .user_exp = row[8],
                     .sympathy_exp = row[9],
                     .drop_box_min = row[10],
                     .drop_box_max = row[11]});
}

std::vector<CaulisExploreSlotTimeTable::SlotTimeDateInfo> CaulisExploreSlotTimeTable::GetSlotTimeDateInfoList(
    int slot_id) const {
  return RowsWith(times, &SlotTimeDateInfo::id, slot_id);
}

const CaulisExploreSlotTimeTable::SlotTimeDateInfo& CaulisExploreSlotTimeTable::GetSlotTimeDateInfo(
    int slot_id, int slot_time_no) const {
  return OrEmpty(FindRow(times, &SlotTimeDateInfo::id, slot_id, &SlotTimeDateInfo::slot_time_no, slot_time_no));
}

}  // namespace Manager
