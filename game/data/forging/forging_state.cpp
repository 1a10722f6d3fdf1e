/*
 * Clears the limited stage's ids, lottery flag and records together, so none outlives the others.
 */
#include "data/data_manager.h"

namespace Manager {

void DataManager::CleanForgingLimitedStageInfo() {
  ForgingLimitedCampaignId = ForgingLimitedStageId = 0;
  IsForgingLimitedStageLottery = false;
  forging_limited_stage_info = nullptr;
  forging_limited_rival_pick_info = nullptr;
}

}  // namespace Manager
