#include "mission/result/mission_disaster_result.h"

#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "mission/result/mission_result_detail_view.h"
#include "mission/result/rank_panels.h"
#include "util/text.h"

using namespace Manager;
using IntExtension::ToSeparate;

static const KnownComponent<MissionDisasterResultDropItems> knownDrops;
static const KnownComponent<MissionDisasterResult> known;

// ---- drops

// Money and growth points have numbers of their own, and experience is in the panel above.
void MissionDisasterResultDropItems::SetData(const MissionOutcome& outcome) {
  enText->SetText("0");
  growPointText->SetText(ToSeparate(outcome.getMp));
  DestroyChildren(*itemParent);
  itemCanvasGroups.clear();
  for (const RewardInfo& drop : outcome.dropItems) {
    if (drop.id == int(ItemIds::growthPoint)) continue;
    if (drop.id == int(ItemIds::en)) {
      enText->SetText(ToSeparate(drop.count));
      continue;
    }
    if (drop.type == RewardType::exp) continue;
    PresentItem& icon = DataManager::Instance()->GetSingleRewardItem(drop, itemParent.Get(), {});
    CanvasGroup& group = icon.object.Add<CanvasGroup>();
    group.SetAlpha(0);
    itemCanvasGroups.push_back(group);
  }
}

Task<> MissionDisasterResultDropItems::PlayAnimation() {
  for (const Ref<CanvasGroup>& icon : itemCanvasGroups) co_await FadeTo(*icon, 1, 0.5);
}

void MissionDisasterResultDropItems::OnCompleteAnimation() {
  for (const Ref<CanvasGroup>& icon : itemCanvasGroups) icon->SetAlpha(1);
}

void MissionDisasterResultDropItems::Describe(Description& d) {
  using T = MissionDisasterResultDropItems;
  d.Members<&T::enText, &T::growPointText, &T::itemParent>();
}

// ---- the screen

MissionDisasterResult& MissionDisasterResult::Open(Object& parent, Way way) {
  auto& screen = Instantiate<MissionDisasterResult>(&parent);
  const MissionOutcome outcome = MissionOutcome::Last();
  screen.way = std::move(way);
  screen.heading->SetText(outcome.isDisaster ? "討伐結果" : outcome.isWin ? "勝利！" : "敗北…");
  screen.userRank->SetData(outcome);
  screen.sageLeagueRank->SetData(outcome);
  screen.dropItems->SetData(outcome);
  screen.playing = screen.StartTask(screen.PlayAnimation());
  return screen;
}

Task<> MissionDisasterResult::PlayAnimation() {
  co_await userRank->PlayAnimation();
  userRank->OnCompleteAnimation();
  co_await sageLeagueRank->PlayAnimation();
  sageLeagueRank->OnCompleteAnimation();
  co_await dropItems->PlayAnimation();
  Complete();
}

void MissionDisasterResult::Complete() {
  userRank->OnCompleteAnimation();
  sageLeagueRank->OnCompleteAnimation();
  dropItems->OnCompleteAnimation();
  touchScreen->SetActive(false);
  way.onCounted();
}

void MissionDisasterResult::OnClickTouchScreen() {
  playing.Stop();
  Complete();
}

void MissionDisasterResult::OnClickDisasterDetailButton() {
  FadeTo(*infoView, 0, 0.3).SetEase(Ease::Linear);
  Instantiate<MissionResultDetailView>(&object).Init({*this, [this] { FadeTo(*infoView, 1, 0.3); }});
}

void MissionDisasterResult::Describe(Description& d) {
  using T = MissionDisasterResult;
  d.Members<&T::userRank, &T::sageLeagueRank, &T::dropItems, &T::infoView, &T::touchScreen, &T::heading,
            &T::OnClickTouchScreen, &T::OnClickDisasterDetailButton, &T::OnOk>();
}
