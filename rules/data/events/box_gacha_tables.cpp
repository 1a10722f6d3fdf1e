/*
 * Loads the boxes of each event, the groups of each box and the rewards of each group, so that a
 * caller goes from an event to a gacha id, to group ids, to rewards.
 */
#include "data/events/box_gacha_tables.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"

namespace Manager {

static const SheetOf<&MasterTables::event_gacha_group_table> groupSheet(71);
static const SheetOf<&MasterTables::event_gacha_reward_table> rewardSheet(72);
static const SheetOf<&MasterTables::event_gacha_table> boxSheet(77);

EventGachaTable::EventGachaTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict[row[0]].push_back({.gacha_id = row[2], .next_gacha_id = row[3]});
}

EventGachaTable::Info EventGachaTable::GetInfo(EventId id, int num) const {
  const std::vector<Info>& boxes = GetInfoList(id);
  // A box's number is its position among the event's enabled rows. With 3 boxes, 3 gives index 2,
  // while 0 and 4 give zeros.
  return num >= 1 && num <= int(boxes.size()) ? boxes[size_t(num - 1)] : Info();
}

EventGachaGroupTable::EventGachaGroupTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict[row[0]].push_back(row[2]);
}

EventGachaRewardTable::EventGachaRewardTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict[row[0]].push_back({.reward_group_id = row[2], .pack_num = row[4], .special_flag = row[5]});
}

}  // namespace Manager
