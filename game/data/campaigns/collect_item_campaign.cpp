/*
 * Turns server replies into the campaign's two records. Item totals arrive as text and pass
 * through TotalIn, so one that doesn't parse ends the construction with a JsonError that names the
 * member.
 */
#include "data/campaigns/collect_item_campaign.h"

#include "util/json_extension.h"

namespace Manager {

static double TotalIn(const Json& data, std::string_view member) {
  const auto total = ToTotal(JsonExtension::GetString(data, member));
  return total ? *total : throw JsonError(fmt::format("member \"{}\" is no number", member));
}

CollectItemCpInfo::CollectItemCpInfo(const Json& reply)
    : entryFlag(reply.Bool("entry_flag")), totalItemCount(TotalIn(reply, "total_item_count")) {
  // Without these members the defaults stay: no next reward group, and -1 for the count.
  if (reply.Has("next_reward_group_id"))
    rewardGroupId = RewardGroupId(JsonExtension::GetInt(reply, "next_reward_group_id"));
  if (reply.Has("next_need_item_count")) nextNeedItemCount = TotalIn(reply, "next_need_item_count");
}

CollectItemCpData::CollectItemCpData(const Json& reply) {
  const Json &data = reply["collect_item_cp_info"], &reward = data["reward"];
  info = {CampaignId(JsonExtension::GetInt(data, "cp_id")),
          {JsonExtension::GetInt(reward, "reward_group_id"), TotalIn(reward, "need_item_count")}};
}

}  // namespace Manager
