#include "popup/windows/event_point_rewards.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "popup/windows/reward_windows.h"
#include "util/text.h"

using namespace Manager;

namespace {

struct Step {
  int threshold;
  RewardGroupId reward;
};

std::vector<Step> ReachedSteps(int before, int after) {
  const EventTopInfo top = Store().event_info->GetEventTopInfo(Store().event_info->GetEventId());
  std::vector<Step> steps;
  for (size_t i = 0; i < top.reward.size(); ++i)
    if (const int threshold = top.reward_point.at(i); threshold > before && threshold <= after)
      steps.push_back({threshold, top.reward[i]});
  return steps;
}

const RewardGroup& RewardsOf(const Step& step) { return Store().reward_group_table->GetInfo(step.reward); }

Task<> ShowEach(Ref<Object> parent, std::vector<Step> steps, PointRewardWords words) {
  for (const Step& step : steps)
    if (step.reward != RewardGroupId{})
      co_await ShowScoreReward(parent,
                               {.title = std::string(words.title),
                                .text = fmt::format("{}{}", IntExtension::ToSeparate(step.threshold), words.text),
                                .rewards = RewardsOf(step)});
}

Task<> ShowTogether(Ref<Object> parent, std::vector<Step> steps) {
  if (steps.empty()) co_return;
  RewardGroup rewards;
  for (const Step& step : steps)
    for (const RewardInfo& reward : RewardsOf(step).info) rewards.info.push_back(reward);
  co_await ShowScoreReward(
      parent, {.title = "ポイント報酬",
               .text = IntExtension::ToSeparate(steps.back().threshold) + "ptまでのポイント報酬を獲得しました。",
               .rewards = std::move(rewards)});
}

}  // namespace

Task<> ShowEventPointRewards(Object& parent, int beforeEventPoint, int afterEventPoint, PointRewardWords words) {
  return ShowEach(parent, ReachedSteps(beforeEventPoint, afterEventPoint), words);
}

Task<> ShowEventPointRewardList(Object& parent, int beforeEventPoint, int afterEventPoint) {
  return ShowTogether(parent, ReachedSteps(beforeEventPoint, afterEventPoint));
}
