/*
 * Shows the partners of a run in a row, each with a face, a love gauge and arrows for the chance
 * to join. Initialize creates one PartnerCharacterInfo per partner, in slot order, and later calls
 * find it through GetPartnerInfo. Partners that a dictionary leaves out keep their last state, and
 * entries without a partner are skipped.
 */
#include "training/views/panels/partner_character_view.h"

#include "framework/controls/z8_button.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/views/ikusei_view_util.h"
#include "util/colours.h"

namespace Ikusei {

using Util::ConvertHexColorToColor;

// Each stage begins with a bar that is already partly filled. Love 60 lies in the stage from 51:
// 0.695 + 0.305 * 9 / 29 gives about 0.79. Love 50 and 80 fill the bar, and the next point drops
// it to the start of a new stage; 100 fills the last one.
LoveGauge LoveGauge::Of(int love) {
  struct Stage {
    int first, length;
    float startFill;
  };
  constexpr Stage stages[] = {{0, 40, 0}, {21, 29, 0.524f}, {51, 29, 0.695f}, {81, 19, 0.795f}};
  int index = 3;
  while (index > 0 && love < stages[index].first) --index;
  const Stage& stage = stages[index];
  return {index, stage.startFill + (1 - stage.startFill) * float(love - stage.first) / float(stage.length)};
}

// 49 gives no arrow, 50 and 74 give two, 75 gives three; a single arrow never occurs.
int JoinArrowCount(int joinProb) { return joinProb < 50 ? 0 : joinProb < 75 ? 2 : 3; }

// ---- one partner

void PartnerCharacterInfo::Initialize(Asset<Sprite> normal, Asset<Sprite> cold) {
  normalIcon = std::move(normal);
  coldIcon = std::move(cold);
}

void PartnerCharacterInfo::SetConditionIcon(PartnerConditionType type) {
  const bool hasCold = type == PartnerConditionType::Cold;
  icon->SetSprite(hasCold ? coldIcon : normalIcon);
  oyasumi->SetActive(hasCold);
}

void PartnerCharacterInfo::SetLoveValue(int love, bool doAniamte) {
  // Finishes a running animation first, so that it can't write older values over the new ones.
  loveValueTweener.Complete();
  // The new value is stored at once, even while the gauge is still moving towards it.
  const int from = std::exchange(loveValue, love);
  if (!doAniamte) return SetLoveGauge(love);
  loveValueTweener =
      TweenValue(*this, from, love, 0.2, [this](int shown) { SetLoveGauge(shown); }).SetEase(Ease::Linear);
}

void PartnerCharacterInfo::SetLoveGauge(int love) {
  constexpr int colours[] = {0x62d494, 0xffd84e, 0xff9f45, 0xff7cab};
  const LoveGauge gauge = LoveGauge::Of(love);
  loveBar->SetColour(ConvertHexColorToColor(colours[gauge.stage]));
  loveBar->SetFillAmount(gauge.fill);
}

// All arrows are visible at once, so that a glance shows the grade; then they light up one after another.
void PartnerCharacterInfo::SetJoinProb(int percent) {
  constexpr float dim = 0.55f;
  const int count = JoinArrowCount(percent);
  const bool isHigh = count == 3;
  background->SetColour(ConvertHexColorToColor(isHigh ? 0xffc0d4 : 0xffe9a8, count > 0 ? 1 : 0));
  // The sequence loops without end, so the old one must go before the arrows get new colours.
  seq.Kill();
  if (count > 0) seq = Sequence(*this);
  for (int i = 0; i < int(arrowImages.size()); ++i) {
    Image& arrow = *arrowImages[size_t(i)];
    arrow.SetColour(ConvertHexColorToColor(isHigh ? 0xff2f78 : 0xff9a1f, i < count ? dim : 0));
    // The arrows light up at 0.4, 0.9 and 1.4 s, and dim together at 2.8 s. Those beyond the count
    // stay transparent.
    if (i < count) seq.Insert(0.4 + 0.5 * i, FadeTo(arrow, 1, 0.1)).Insert(2.8, FadeTo(arrow, dim, 0.1));
  }
  if (count > 0) seq.SetLoops(-1);
}

void PartnerCharacterInfo::Describe(Description& d) {
  using T = PartnerCharacterInfo;
  d.Members<&T::icon, &T::background, &T::loveBar, &T::arrowImages, &T::oyasumi>();
}

// ---- the panel

void PartnerCharacterView::Initialize(IkuseiDataManager& data) {
  Forward(baseButton->OnClick, onClickBaseImage);
  Object& plate = baseButton->object;
  float width = plate.Size().x;
  for (const auto& [slot, partner] : data.Partners()) {
    auto& info = Instantiate<PartnerCharacterInfo>(&plate);
    info.Initialize(IkuseiUtil::GetFaceIcon(partner.charaId, false, partner.isAdult),
                    IkuseiUtil::GetFaceIcon(partner.charaId, true, partner.isAdult));
    info.SetConditionIcon(data.GetPartnerCharacterCondition(slot));
    // The position has to match the slot: slot 1 is at index 0, where GetPartnerInfo looks for it.
    partners.emplace_back(&info);
    width += info.object.Size().x;
  }
  plate.SetSize({width, plate.Size().y});
  plate.SetActive(!partners.empty());
}

PartnerCharacterInfo* PartnerCharacterView::GetPartnerInfo(PartnerType partner) const {
  // A value of 0 wraps round to the largest size_t, fails the range check and gives null.
  const size_t index = size_t(partner) - 1;
  return index < partners.size() ? &*partners[index] : nullptr;
}

void PartnerCharacterView::Show(const ShowInfo& partnerShowInfoDic) {
  for (const auto& [partner, shown] : partnerShowInfoDic)
    if (PartnerCharacterInfo* info = GetPartnerInfo(partner)) {
      info->SetJoinProb(shown.first.joinProb);
      info->SetConditionIcon(shown.second);
      info->SetIconColor({1, 1, 1});
    }
  panel->Show();
}

void PartnerCharacterView::Hide() {
  // Stops the endless arrow loops, which would otherwise run on while the panel is hidden.
  for (const auto& info : partners) info->KillAnimation();
  panel->Hide();
}

void PartnerCharacterView::SetLoveValue(const OrderedMap<PartnerType, int>& loveValueDic) {
  for (const auto& [partner, love] : loveValueDic)
    if (PartnerCharacterInfo* info = GetPartnerInfo(partner)) info->SetLoveValue(love, false);
}

void PartnerCharacterView::Describe(Description& d) {
  d.Members<&PartnerCharacterView::panel, &PartnerCharacterView::baseButton>();
}
static const KnownComponent<PartnerCharacterView> knownPartnerCharacterView;

}  // namespace Ikusei
