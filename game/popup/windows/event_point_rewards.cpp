/*
 * Finds the point steps between an old and a new total, and shows a window for each one that has
 * something to announce. ReachedSteps copies the steps out of the event data first, and ShowEach
 * then works through that copy, waiting for one window before it opens the next.
 */
#include "popup/windows/event_point_rewards.h"

#include "core/contains.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "popup/windows/reward_windows.h"
#include "util/text.h"

using namespace Manager;

namespace {

struct Step {
  int threshold = 0;
  RewardGroupId rewards{};
  int story = 0;
};

// The old total is excluded and the new one included: going from 100 to 300 reaches steps 200 and
// 300, but not 100. Successive ranges therefore neither repeat nor miss a step.
std::vector<Step> ReachedSteps(int before, int after) {
  const EventTopInfo top = Store().event_info->GetEventTopInfo(Store().event_info->GetEventId());
  std::vector<Step> steps;
  for (size_t i = 0; i < top.reward.size(); ++i)
    if (const int threshold = top.reward_point.at(i); threshold > before && threshold <= after)
      steps.push_back({threshold, top.reward[i], top.event_scenario_id.at(i)});
  return steps;
}

// The coroutine outlives the call that started it, so it takes its parameters by value. The string
// views in words still need text that lasts as long.
Task<> ShowEach(Ref<Object> parent, std::vector<Step> steps, PointRewardWords words) {
  for (const Step& step : steps) {
    const bool hasStory = words.ownedSteps && step.story > 0;
    // A step without rewards is still announced if it opens a story.
    if (step.rewards == RewardGroupId{} && !hasStory) continue;
    if (words.ownedSteps && Contains(*words.ownedSteps, step.threshold)) continue;
    co_await ShowScoreReward(parent, {.title = std::string(words.title),
                                      .text = fmt::format("{}{}", IntExtension::ToSeparate(step.threshold), words.text),
                                      .rewards = Store().reward_group_table->GetInfo(step.rewards),
                                      .hasStory = hasStory});
  }
}

}  // namespace

Task<> ShowEventPointRewards(Object& parent, int beforeEventPoint, int afterEventPoint, PointRewardWords words) {
  return ShowEach(parent, ReachedSteps(beforeEventPoint, afterEventPoint), words);
}
