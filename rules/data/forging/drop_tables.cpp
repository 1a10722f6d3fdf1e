/*
 * Holds two linked tables and joins them into a list of possible rewards. The first leads from a
 * stage's forging_drop_group_id to drop groups, the second from a drop group to its items.
 * PossibleDrops walks this path and leaves the lottery rates aside, as it lists drops and doesn't
 * draw them.
 */
#include "data/forging/drop_tables.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"

namespace Forging {

using namespace Manager;

static const SheetOf<&MasterTables::forging_drop_group_table> groupSheet(208);
static const SheetOf<&MasterTables::forging_drop_item_table> itemSheet(209);

ForgingDropGroupTable::ForgingDropGroupTable(const Sheet& sheet) {
  // The initialisers are positional, so the columns must stay in the order of the struct's fields.
  for (const Row& row : sheet.EnabledRows(2)) InfoList.push_back({row[0], row[1], row[3]});
}

std::vector<ForgingDropGroupTable::ForgingDropGroupInfo> ForgingDropGroupTable::GetInfoList(
    int forging_drop_group_id) const {
  return RowsWith(InfoList, &ForgingDropGroupInfo::forging_drop_group_id, forging_drop_group_id);
}

ForgingDropItemTable::ForgingDropItemTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    InfoList.push_back({row[0], row[2], row[3], row[4], row[5], row[6], row[7]});
}

std::vector<ForgingDropItemTable::ForgingDropItemInfo> ForgingDropItemTable::GetInfoList(int drop_group_id) const {
  return RowsWith(InfoList, &ForgingDropItemInfo::drop_group_id, drop_group_id);
}

std::vector<RewardInfo> PossibleDrops(int forgingDropGroup, const ForgingDropGroupTable& groups,
                                      const ForgingDropItemTable& items) {
  std::vector<RewardInfo> drops;
  // Nothing is merged: an item that is in two of the drop groups is listed twice. An unknown group
  // adds nothing.
  for (const auto& group : groups.GetInfoList(forgingDropGroup))
    for (const auto& item : items.GetInfoList(group.drop_group_id))
      drops.push_back({.type = item.reward_type, .id = item.reward_id, .count = item.max});
  return drops;
}

}  // namespace Forging
