/*
 * Reads reward groups and lottery slips from two sheets that the static objects enter in the
 * catalogue. A row of the first sheet is one reward, and rows that name the same group gather
 * under its id. The type of a reward decides which column holds its id. Searches by type or voice
 * go through the groups one by one, as there is no index for them.
 */
#include "data/items/rewards.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::reward_group_table> groupSheet(9);
static const SheetOf<&MasterTables::rewardLotteryTable> lotterySheet(116);

RewardGroupTable::RewardGroupTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) {
    const RewardType type = row[3];
    // Creates the group at its first row; later rows find it and append, so the rows of a group
    // needn't be adjacent in the sheet.
    RewardGroup& group = dict[row[2]];
    group.id = row[2];
    group.info.push_back(
        {.type = type, .id = row[GetIdColumnIndex(type)], .count = row[9], .phonograph_id = row[10].Optional()});
  }
}

// The column that holds the id of this type of reward. Types without a column use the row's own id.
int RewardGroupTable::GetIdColumnIndex(RewardType type) {
  switch (type) {
    case RewardType::item:
      return 4;
    case RewardType::partnerKyara:
      return 5;
    case RewardType::background:
      return 7;
    case RewardType::title:
      return 8;
    case RewardType::phonograph_voice:
      return 10;
    case RewardType::special_illust:
      return 11;
    case RewardType::bgm:
      return 12;
    case RewardType::special_voice:
      return 13;
    default:
      return 0;
  }
}

const RewardGroup& RewardGroupTable::GetPhonographReward(PhonographId phonographId) const {
  for (const auto& [id, group] : dict)
    for (const RewardInfo& reward : group.info) {
      // Ends the search in this group only. A group of voices 5 and 6 and then an item matches 5
      // or 6, but nothing after the item is looked at.
      if (reward.type != RewardType::phonograph_voice) break;
      if (reward.id == int(phonographId)) return group;
    }
  return dict.None();
}

OrderedMap<RewardGroupId, RewardGroup> RewardGroupTable::GetRewardsByType(RewardType type) const {
  OrderedMap<RewardGroupId, RewardGroup> found;
  // The groups in the result hold just the matching rewards. Their own id field stays unset, so
  // only the key identifies them.
  for (const auto& [id, group] : dict)
    for (const RewardInfo& reward : group.info)
      if (reward.type == type) found[id].info.push_back(reward);
  return found;
}

RewardLotteryTable::RewardLotteryTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    list.push_back({.id = row[0],
                    .reward_lottery_group_id = row[2],
                    .name = row[3],
                    .lottery_rarity = row[4],
                    .reward_group_id = row[5],
                    .lottery_rate = row[6]});
}

const RewardLotteryTable::Info& RewardLotteryTable::GetSingleRewardLottery(int id) const {
  return FirstWith(list, &Info::id, id);
}

std::vector<RewardLotteryTable::Info> RewardLotteryTable::GetGroup(int groupId) const {
  return RowsWith(list, &Info::reward_lottery_group_id, groupId);
}

}  // namespace Manager
