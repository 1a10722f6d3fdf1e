/*
 * Finds the current event's reward steps whose story, title or background the player already has,
 * by checking each step against the store.
 */
#include "data/events/owned_steps.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/owned_ids.h"
#include "data/items/rewards.h"
#include "data/stories/scenario_select_info.h"

using namespace Manager;

bool EventRewards::IsOwned(RewardGroupId rewards, int story) {
  if (story > 0 && Store().scenario_select_info->EventStoryIsUnlocked(story)) return true;
  // The first title or background in the group decides alone; rewards after it aren't looked at,
  // and other types are skipped.
  for (const RewardInfo& reward : Store().reward_group_table->GetInfo(rewards).info) {
    if (reward.type == RewardType::title) return Store().shougou_info->HasTitle(ShougouId(reward.id));
    if (reward.type == RewardType::background) return Store().background_info->HasBackground(BackgroundId(reward.id));
  }
  return false;
}

std::vector<int> EventRewards::OwnedSteps() {
  const EventTopInfo top = Store().event_info->GetEventTopInfo(Store().event_info->GetEventId());
  std::vector<int> steps;
  // Index i addresses all three parallel lists, which must therefore be equally long.
  for (size_t i = 0; i < top.reward.size(); ++i)
    if (IsOwned(top.reward[i], top.event_scenario_id[i])) steps.push_back(top.reward_point[i]);
  return steps;
}
