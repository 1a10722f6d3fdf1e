/*
 * Holds the battle counts and stage flags from a reply and answers questions about them. Trial
 * stages form a flat list that is searched by id, while limited stages are grouped by campaign and
 * then by stage.
 */
#include "data/forging/stage_progress.h"

#include "data/master/rows.h"
#include "data/reply.h"
#include "util/json_extension.h"

namespace Manager {

ForgingData::ForgingData(const Json& data)
    : trial_play_count(data.Int("trial_play_count")),
      trial_win_count(data.Int("trial_win_count")),
      practice_play_count(data.Int("practice_play_count")),
      practice_win_count(data.Int("practice_win_count")) {
  // A reply may lack the two limited counts, which then stay 0.
  JsonExtension::TryGetInt(data, "limited_play_count", limited_play_count);
  JsonExtension::TryGetInt(data, "limited_win_count", limited_win_count);
}

}  // namespace Manager

namespace Forging {

ForgingTrialStages::ForgingTrialStages(const Json& reply) {
  for (const Json& stage : Reply::ItemsOf(reply, "forging_trial_stages"))
    list.push_back({stage.Int("trial_stage_id"), stage.Bool("clear_flag"), stage.Bool("open_flag")});
}

const ForgingTrialStages::ForgingTrialStage& ForgingTrialStages::Find(int stageId) const {
  return Manager::OrEmpty(Manager::FindRow(list, &ForgingTrialStage::trial_stage_id, stageId));
}

ForgingLimitedStages::ForgingLimitedStages(const Json& listed) {
  // The campaign's entry is created before its stages are read, so a campaign with no stages still
  // appears in GetCurrentCampaignIds. A repeated stage id makes Add fail, and the reply is
  // rejected.
  for (const auto& [campaign, stages] : listed.Members())
    for (StageInfoList& infos = campaigns[Reply::ToId<int>(campaign)]; const Json& stage : stages.Items())
      if (!infos.Add(stage.Int("stage_id"),
                     {stage.Bool("clear_flag"), stage.Bool("open_flag"), stage.Bool("play_flag")}))
        throw JsonError(fmt::format("campaign {} has a stage twice", campaign));
}

std::vector<int> ForgingLimitedStages::GetCurrentCampaignIds() const {
  std::vector<int> ids;
  for (const auto& [campaign, stages] : campaigns) ids.push_back(campaign);
  return ids;
}

int ForgingLimitedStages::GetStageClearCount(int campaign) const {
  // Both flags must be set: of three cleared stages with one closed, two count. A stage that
  // NoteClear has just added isn't open, so it doesn't count either.
  return int(std::ranges::count_if(campaigns.Get(campaign),
                                   [](const auto& stage) { return stage.second.ClearFlag && stage.second.OpenFlag; }));
}

}  // namespace Forging
