#include "popup/windows/event_point_rewards.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/rewards.h"
#include "engine/answer.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "popup/windows/reward_windows.h"
#include "util/text.h"

using namespace Manager;

static Task<> ShowReward(Ref<Object> parent, int threshold, RewardGroupId reward) {
  auto& window = Instantiate<EventScoreRewardWindow>(parent.Get());
  const Signal closed;
  const auto close = [&window, closed] {
    if (closed.IsGiven()) return;
    window.window->Close([&window] { Destroy(window.object); });
    closed.Give();
  };
  window.titleText->SetText("ポイント報酬");
  window.rewardText->SetText(fmt::format("{}ptのポイント報酬を獲得しました。", IntExtension::ToSeparate(threshold)));
  window.rewardExplainText->object.SetActive(false);
  window.rewardVoiceText->object.SetActive(false);
  Store().GetRewardItemList(Store().reward_group_table->GetInfo(reward), window.itemBase.Get());
  window.button->OnClick.Add(close);
  window.curtainButton->OnClick.Add(close);
  window.window->Open();
  co_await closed;
}

static Task<> ShowRewards(Ref<Object> parent, int before, int after) {
  const EventTopInfo top = Store().event_info->GetEventTopInfo(Store().event_info->GetEventId());
  for (size_t i = 0; i < top.reward.size(); ++i) {
    const int threshold = top.reward_point.at(i);
    if (threshold > before && threshold <= after && top.reward[i] != RewardGroupId{})
      co_await ShowReward(parent, threshold, top.reward[i]);
  }
}

Task<> ShowEventPointRewards(Object& parent, int beforeEventPoint, int afterEventPoint) {
  return ShowRewards(parent, beforeEventPoint, afterEventPoint);
}
