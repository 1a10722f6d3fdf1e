/*
 * Joins the campaign's sheets with the server's replies about the common total. Both write totals
 * as text, which ToTotal turns into a double, but they differ on bad text: a sheet's reward step
 * is passed over in the search, while a reply is rejected with a JsonError. CollectItemCpInfo
 * keeps the progress, CollectItemCpData a reward just reached.
 */
#include "data/campaigns/collect_item_campaign.h"

#include <charconv>

#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "util/json_extension.h"

namespace Manager {

static const SheetOf<&MasterTables::collectItemCpTable> campaignSheet(184);
static const SheetOf<&MasterTables::collectItemCpRewardTable> rewardSheet(185);

static std::optional<double> ToTotal(std::string_view text) {
  const std::string digits = Strings::Trim(text);
  double total = 0;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), total);
  // The number must fill the whole text: "120" gives 120, while "120x", an empty text or a number
  // too large for a double gives nothing.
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
    RewardInfo& campaign = dict[row[2]];
    campaign.id = row[0];
    campaign.campaignId = row[2];
    campaign.rewardDataList.push_back({.status = row[1], .need_count = row[3], .reward_group_id = row[4]});
  }
}

std::vector<CollectItemCpRewardTable::RewardData> CollectItemCpRewardTable::GetNextItemAfterInfo(
    CampaignId campaignId, double nextNeedCount) const {
  // An empty optional compares as less than any number, so a step with an unreadable total is left
  // out. For steps of 100, 200 and 300, a count of 200 returns the last two.
  return RowsWhere(GetRewardInfo(campaignId).rewardDataList,
                   [&](const RewardData& step) { return ToTotal(step.need_count) >= nextNeedCount; });
}

static double TotalIn(const Json& data, std::string_view member) {
  const auto total = ToTotal(JsonExtension::GetString(data, member));
  return total ? *total : throw JsonError(fmt::format("member \"{}\" is no number", member));
}

CollectItemCpInfo::CollectItemCpInfo(const Json& reply)
    : entryFlag(reply.Bool("entry_flag")), totalItemCount(TotalIn(reply, "total_item_count")) {
  // Both members may be missing; the defaults then stand, no group and -1.
  if (reply.Has("next_reward_group_id"))
    rewardGroupId = RewardGroupId(JsonExtension::GetInt(reply, "next_reward_group_id"));
  if (reply.Has("next_need_item_count")) nextNeedItemCount = TotalIn(reply, "next_need_item_count");
}

CollectItemCpData::CollectItemCpData(const Json& reply) {
  const Json &data = reply["collect_item_cp_info"], &reward = data["reward"];
  // IsGetReward judges by this id alone, so a reward counts as reached once the id isn't None.
  info = {CampaignId(JsonExtension::GetInt(data, "cp_id")),
          {JsonExtension::GetInt(reward, "reward_group_id"), TotalIn(reward, "need_item_count")}};
}

}  // namespace Manager
