/*
 * Loads the campaigns and their reward steps, and finds the steps still ahead of a total. ToTotal
 * is the one place where the text of a total becomes a number.
 */
#include "data/campaigns/collect_item_tables.h"

#include <charconv>

#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/rows.h"

namespace Manager {

static const SheetOf<&MasterTables::collectItemCpTable> campaignSheet(184);
static const SheetOf<&MasterTables::collectItemCpRewardTable> rewardSheet(185);

std::optional<double> ToTotal(std::string_view text) {
  const std::string digits = Strings::Trim(text);
  double total = 0;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), total);
  // from_chars stops at the first character that doesn't fit, so "50 000" is refused instead of
  // being read as 50.
  if (error != std::errc() || end != digits.data() + digits.size()) return {};
  return total;
}

CollectItemCpTable::CollectItemCpTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    dict.Add(
        row[0],
        {.id = row[0], .ikusei_flag = row[1], .mission_flag = row[2], .composite_flag = row[3], .html_name = row[4]});
}

CollectItemCpRewardTable::CollectItemCpRewardTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows()) {
    // The first row of a campaign creates its entry and later rows add to it, so the steps keep
    // the sheet's order.
    RewardInfo& campaign = dict[row[2]];
    campaign.id = row[0];
    campaign.campaignId = row[2];
    campaign.rewardDataList.push_back({.status = row[1], .need_count = row[3], .reward_group_id = row[4]});
  }
}

std::vector<CollectItemCpRewardTable::RewardData> CollectItemCpRewardTable::GetNextItemAfterInfo(
    CampaignId campaignId, double nextNeedCount) const {
  // A step without a readable total never passes this comparison, since an empty optional is less
  // than any number.
  return RowsWhere(GetRewardInfo(campaignId).rewardDataList,
                   [&](const RewardData& step) { return ToTotal(step.need_count) >= nextNeedCount; });
}

}  // namespace Manager
