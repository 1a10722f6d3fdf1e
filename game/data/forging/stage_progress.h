// How far the player has come in the training ground, as the last home reply says.
#pragma once

#include "core/ordered_map.h"

class Json;

namespace Manager {

struct ForgingData {  // how many battles the player has fought and won in each mode
  ForgingData() = default;
  explicit ForgingData(const Json& data);

  int trial_play_count = 0, trial_win_count = 0;
  int practice_play_count = 0, practice_win_count = 0;
  int limited_play_count = 0, limited_win_count = 0;
};

}  // namespace Manager

namespace Forging {

// A stage that the server hasn't listed is neither open nor cleared.
struct ForgingTrialStages {
  struct ForgingTrialStage {
    int trial_stage_id = 0;
    bool clear_flag = false, open_flag = false;
  };

  ForgingTrialStages() = default;
  explicit ForgingTrialStages(const Json& reply);
  bool IsStageClear(int stageId) const { return Find(stageId).clear_flag; }
  bool IsStageOpen(int stageId) const { return Find(stageId).open_flag; }

  std::vector<ForgingTrialStage> list;

 private:
  const ForgingTrialStage& Find(int stageId) const;
};

struct ForgingLimitedStages {
  struct StageInfo {
    bool ClearFlag = false, OpenFlag = false, PlayFlag = false;
  };
  using StageInfoList = OrderedMap<int, StageInfo>;

  ForgingLimitedStages() = default;
  explicit ForgingLimitedStages(const Json& campaigns);

  bool IsCampaignStageClear(int campaign, int stage) const { return campaigns.Get(campaign).Get(stage).ClearFlag; }
  bool IsCampaignStageOpen(int campaign, int stage) const { return campaigns.Get(campaign).Get(stage).OpenFlag; }
  bool IsCampaignStagePlay(int campaign, int stage) const { return campaigns.Get(campaign).Get(stage).PlayFlag; }
  std::vector<int> GetCurrentCampaignIds() const;  // in the server's order
  int GetStageCount(int campaign) const { return int(campaigns.Get(campaign).size()); }
  int GetStageClearCount(int campaign) const;  // counts the cleared stages among the open ones
  // Marks a stage as cleared before the next home reply says so.
  void NoteClear(int campaign, int stage) { campaigns[campaign][stage].ClearFlag = true; }

  OrderedMap<int, StageInfoList> campaigns;
};

}  // namespace Forging
