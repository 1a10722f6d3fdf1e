/*
 * Builds rows from the table of duo levels, marks those that the player's level has reached, and
 * shows them in a scrolling list. Show() gathers the current data and hands it to the overload,
 * which fills the list and scrolls. The rows are drawn by EventDuoLevelRewardContent.
 */
#include "events/rewards/duo_level_rewards.h"

#include "data/data_manager.h"
#include "data/events/duo_battle/duo_battle_info.h"
#include "data/events/event_info.h"
#include "data/items/item_tables.h"
#include "data/items/rewards.h"
#include "engine/text/text.h"
#include "events/duo_battle/duo_battle_event_info.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"

using namespace Manager;

namespace Events {

static const KnownComponent<DuoLevelRewards> knownDuoLevelRewards;

std::vector<DuoLevelReward> DuoLevelRewardsOf(const DevereruDuoLevelTable& levels, ItemID item, int ownLevel) {
  std::vector<DuoLevelReward> rewards;
  for (const auto& row : levels.GetInfos())
    if (row.level != 1) rewards.push_back({row.level, row.reward_event_point_num, item, row.level <= ownLevel});
  return rewards;
}

void DuoLevelRewards::Show() {
  Show(DuoLevelRewardsOf(DuoBattle::DuoBattleEventInfo::GetDuoLevelTable(), Store().event_info->GetEventPointID(),
                         std::max(1, Store().EventDevereruEventInfo->devereru_duo_level)));
}

void DuoLevelRewards::Show(std::vector<DuoLevelReward> rewards) {
  // The position is found before the vector is moved away. With own level 3 and rows for levels 2,
  // 3 and 4, the first row not obtained is level 4 at index 2, so the list scrolls there; for
  // index 0 it doesn't scroll.
  const auto next = std::ranges::find(rewards, false, &DuoLevelReward::isObtained) - rewards.begin();
  contentClones.empty() ? Init(std::move(rewards)) : RefreshInfoList(std::move(rewards));
  if (next > 0) ScrollTo(next);
}

void EventDuoLevelRewardContent::Show(const DuoLevelReward& reward) {
  // Removes the icon of an earlier call, since the next statement adds a new one under the same
  // parent.
  DestroyChildren(*iconParent);
  Store().GetSingleRewardItem({.type = RewardType::item, .id = int(reward.item), .count = reward.points},
                              iconParent.Get(), {});
  levelText->SetText(std::to_string(reward.level));
  itemNameText->SetText(Store().item_table->GetInfo(reward.item).name);
  maskObject->SetActive(reward.isObtained);
}

void EventDuoLevelRewardContent::Describe(Description& d) {
  using T = EventDuoLevelRewardContent;
  d.Members<&T::iconParent, &T::maskObject, &T::levelText, &T::itemNameText>();
}

}  // namespace Events
