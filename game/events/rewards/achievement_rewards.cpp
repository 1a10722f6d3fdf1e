/*
 * Turns the player's battle record and the reward table of the current event into rows, and draws
 * them with their progress and a mark on those already received. ContinuousBattleRewardView::Show
 * asks AchievementsOfEvent for a fresh list at each call, so a row is a snapshot of the record.
 * CaulisEventRewardContent draws one row and leaves the reward icons to EventRewards::ShowRewards.
 */
#include "events/rewards/achievement_rewards.h"

#include "core/contains.h"
#include "data/caulis/caulis_battle_info.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "events/rewards/reward_steps.h"

using namespace Manager;

namespace Events {

class CaulisEventRewardContentList : public ContentLoopVertical<Achievement, CaulisEventRewardContent> {};
static const KnownComponent<CaulisEventRewardContentList> knownList;
static const KnownComponent<CaulisEventRewardContent> knownRow;
static const KnownComponent<ContinuousBattleRewardView> knownContinuousBattleRewardView;

std::vector<Achievement> AchievementsOfEvent() {
  const CaulisBattleInfo& player = *Store().continuousBattleInfo;
  // Clears are summed over the whole record, and the total is capped at the target of the row
  // below: 12 clears against a target of 10 give a progress of 10, shown as 10/10.
  int clears = 0;
  for (const auto& record : player.userDungeonData.DungeonClearRecordInfo) clears += record.ClearCount;
  std::vector<Achievement> rewards;
  for (const DungeonReward::Info& row : Store().dungeonRewardTable->GetEventInfos(Store().event_info->GetEventId()))
    rewards.push_back({row, Contains(player.dungeonAcquiredRewardIds, row.id), std::min(clears, row.num)});
  // The partition is stable, so both halves keep the order of the table.
  std::ranges::stable_partition(rewards, [](const Achievement& reward) { return !reward.isReceived; });
  return rewards;
}

// ---- a row

void CaulisEventRewardContent::Show(const Achievement& reward) {
  mainText->SetText(reward.title);
  EventRewards::ShowRewards(*itemParent, reward.reward_group_id, 0, 0);
  maskObject->SetActive(reward.isReceived);
  progressObject->SetActive(reward.type == DungeonReward::Type::DungeonClearCount);
  progressText->SetText(fmt::format("{}/{}", reward.progress, reward.num));
  // The max keeps a target of 0 from dividing by zero; the bar then stays empty.
  progressBar->SetFillAmount(float(reward.progress) / float(std::max(1, reward.num)));
}

void CaulisEventRewardContent::Describe(Description& d) {
  using T = CaulisEventRewardContent;
  d.Members<&T::mainText, &T::progressText, &T::itemParent, &T::maskObject, &T::progressObject, &T::progressBar>();
}

// ---- all

void ContinuousBattleRewardView::Show() {
  list->GetContentsList().empty() ? list->Init(AchievementsOfEvent()) : list->RefreshInfoList(AchievementsOfEvent());
}

void ContinuousBattleRewardView::Describe(Description& d) { d.Members<&ContinuousBattleRewardView::list>(); }

}  // namespace Events
