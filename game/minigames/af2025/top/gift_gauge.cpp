/*
 * Shows the coins given so far as a gauge with a balloon for each reward. Init sets the texts and
 * balloons once and ends with UpdateUI, which can be called again when FanClub().TopInfo has
 * changed. Rewards are read by ids from 1 up to the first one missing.
 */
#include "minigames/af2025/top/gift_gauge.h"

#include "data/april/af2025_tables.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "minigames/af2025/af2025_util.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"

namespace AF2025 {

using namespace AF2025Util;

static const KnownComponent<GiftGauge> knownGiftGauge;
static const KnownComponent<RewardBalloon> knownBalloon;

// ---- the rule

float CalcGaugePercent(std::span<const int> needCounts, int total) {
  // The places where the steps begin. They are unevenly spaced, so the fill has to be worked out
  // within each step.
  constexpr float places[] = {0, 0.075f, 0.38f, 0.69f};
  if (needCounts.empty() || total >= needCounts.back()) return 1;
  if (total <= 0) return 0;
  const auto next = std::ranges::find_if(needCounts, [&](int need) { return total < need; });
  const auto step = size_t(next - needCounts.begin());
  const int former = step == 0 ? 0 : needCounts[step - 1];
  const float start = places[std::min(step, std::size(places) - 1)];
  const bool isLast = step + 1 >= std::min(needCounts.size(), std::size(places));
  // With needs of 10, 50, 100 and 200 and a total of 75, the next need is 100 and the former 50.
  // Half of the way from 0.38 to 0.69 gives 0.535. The last step always runs to 1, even if there
  // are fewer than four.
  return start + float(total - former) / float(*next - former) * ((isLast ? 1 : places[step + 1]) - start);
}

// ---- a step

void RewardBalloon::Init(const Asset<Sprite>& rewardIcon, int costItemCount, bool isGet) {
  if (rewardIcon) picture->SetSprite(rewardIcon);
  needCountText->SetText(std::to_string(costItemCount));
  SetGet(isGet);
}

void RewardBalloon::SetGet(bool isGet) { gotMark->SetActive(isGet); }

void RewardBalloon::Describe(Description& d) {
  using T = RewardBalloon;
  d.Members<&T::picture, &T::needCountText, &T::gotMark>();
}

// ---- the gauge

void GiftGauge::Init() {
  const std::string coin = GetCostItemName();
  titleText->SetText(fmt::format("LIVEやBLOGで{}を送って、報酬をGET！", coin));
  costItemLabel->SetText(coin + "所持数");
  ShowSprite(*coinIcon, GetCostItemIconFileName());
  for (int id = 0; const Ref<RewardBalloon>& balloon : balloons) {
    const auto* reward = FanClub().RewardTable->GetRewardInfo(++id);
    balloon->object.SetActive(reward != nullptr);
    if (reward)
      balloon->Init(Manager::ResourceManager::Instance()->GetSpriteDirect(reward->rewardImageName), reward->needCount,
                    false);
  }
  UpdateUI();
}

void GiftGauge::UpdateUI() {
  const TopInfo& player = FanClub().TopInfo;
  std::vector<int> needCounts;
  for (int id = 1; const auto* reward = FanClub().RewardTable->GetRewardInfo(id); ++id) {
    needCounts.push_back(reward->needCount);
    // Rewards beyond the number of balloons still count for the gauge but have no mark to set.
    if (id <= std::ssize(balloons)) balloons[id - 1]->SetGet(player.CostItemCount >= reward->needCount);
  }
  gauge->SetFillAmount(CalcGaugePercent(needCounts, player.CostItemCount));
  haveCountText->SetText(std::to_string(player.CostItemHaveCount));
}

void GiftGauge::Describe(Description& d) {
  using T = GiftGauge;
  d.Members<&T::titleText, &T::costItemLabel, &T::haveCountText, &T::gauge, &T::coinIcon, &T::balloons>();
}

}  // namespace AF2025
