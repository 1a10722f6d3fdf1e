/*
 * Answers questions about stages that the tables alone can't settle, by adding the player's trial
 * progress and the environment lottery groups from the data store.
 */
#include "data/forging/stage_tables.h"

#include "data/data_manager.h"
#include "data/forging/forging_skill_tables.h"
#include "data/forging/forging_tables.h"
#include "data/forging/limited_lottery.h"
#include "data/forging/stage_progress.h"
#include "data/master/lookups.h"

using namespace Manager;

namespace Forging {

// ---- trials

bool ForgingTrialStageTable::IsAllStageClearInCountry(KuniType country) const {
  const std::vector<int> stages = GetStageIdsInCountry(country);
  // all_of is true for an empty range, so without the first test a country that has no stages
  // would count as cleared.
  return !stages.empty() &&
         std::ranges::all_of(stages, [](int stage) { return Store().forging_trial_stages->IsStageClear(stage); });
}

}  // namespace Forging

namespace Manager {

// ---- limited campaigns

std::vector<int> ForgingLimitedStageTable::GetPlaceIdsByCampaignId(int campaignId) const {
  // Stages of a campaign may share places, and each place is kept once: stages with {1, 2} and {2,
  // 3} give 1, 2 and 3.
  std::vector<int> places;
  for (const Info& stage : RowsWith(list, &Info::CampaignId, campaignId))
    for (const int place : GetPlaceIdsByCampaignIdAndStageId(campaignId, stage.StageId)) AddIfMissing(places, place);
  return places;
}

std::vector<int> ForgingLimitedStageTable::GetPlaceIdsByCampaignIdAndStageId(int campaignId, int stageId) const {
  return Store()
      .forgingLimitedEnvironmentLotteryGroupTable
      ->GetEnvironmentLotterys(GetStageInfo(campaignId, stageId).EnvironmentGroupId)
      .PlaceLotteryIds;
}

}  // namespace Manager
