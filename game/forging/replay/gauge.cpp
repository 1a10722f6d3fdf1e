/*
 * Shows a position's damage as one bar whose fill follows from two running totals. AddDamage
 * raises a total and sends the bar to its new share, and OnUpdate copies the fill of the moment to
 * the boundary and the veils, so these need no fill tweens of their own. Each side's barrier has a
 * state: RaiseBarrier makes it stand, SetBarrierRate shrinks its gauge, and HideBarrier clears it.
 * Initialize must come before a position's first damage, since it resets totals and states.
 */
#include "forging/replay/gauge.h"

#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "resources/audio_manager.h"
#include "util/count_up.h"

namespace Forging {

static const KnownComponent<ForgingBattleGauge> knownForgingBattleGauge;

// Without damage the share is 0.5, which also avoids a division by zero. With 300 against 100 it
// is 0.5 + 200 / 400 * 0.5 = 0.75. The sums are taken in 64 bits, so two large totals can't
// overflow.
float ForgingBattleGauge::ShareOf(const BySide<int>& totals) {
  const int64_t own = totals[Side::Self], rival = totals[Side::Rival];
  return own + rival == 0 ? 0.5f : 0.5f + float(own - rival) / float(own + rival) * 0.5f;
}

void ForgingBattleGauge::Initialize() {
  totals = {};
  barrierStates = {};
  // The sway of the last position loops endlessly, so it has to be killed before the fill is set,
  // or it would overwrite the value. The same goes for the blinking marks below.
  KillTweensOf(*bar);
  bar->SetFillAmount(0.5f);
  for (const Side side : bothSides) {
    const size_t i = size_t(side);
    KillTweensOf(*barrierMarks[i]);
    KillTweensOf(*barrierGauges[i]);
    KillTweensOf(*barrierVeils[i]);
    KillTweensOf(damageTexts[i]->object);
    damageTexts[i]->object.SetLocalScale(1);
    damageTexts[i]->SetText("0");
    barrierMarks[i]->SetAlpha(0);
    barrierVeils[i]->SetAlpha(0);
    KillTweensOf(*flowers[i]);
    flowers[i]->SetAlpha(1);
    barrierBursts[i]->SetActive(false);
    barrierSparks[i]->SetActive(false);
  }
}

// The bar keeps swaying towards its middle.
void ForgingBattleGauge::MoveBar() {
  constexpr float lean = 0.03f;
  const float share = ShareOf(totals);
  KillTweensOf(*bar);
  // A share of 0.75 sways between 0.75 and 0.72, one of 0.3 between 0.3 and 0.33. The sway goes on
  // until the next damage or Initialize kills it.
  FillTo(*bar, share, 0.2).OnComplete([this, share] {
    FillTo(*bar, share + (share < 0.5f ? lean : -lean), 0.1).SetEase(Ease::InOutCubic).SetLoops(-1, Loop::BackAndForth);
  });
}

static Task<> CountUp(Ref<Text> text, int from, int by) {
  co_await RichTextLabelExtension::CountUpRoll(text, from, by, 0.6, false);
}

void ForgingBattleGauge::AddDamage(Side side, int damage) {
  const Ref<Text>& text = damageTexts[size_t(side)];
  // The count starts at the total before this hit, so the total may be raised only afterwards.
  StartChild(CountUp(text, totals[side], damage));
  // Brings a pulse that is still running to its end. Otherwise a quick second hit would start from
  // an enlarged text and swing back to that size.
  CompleteTweensOf(text->object);
  ScaleTo(text->object, 1.5f, 0.4).SetEase(Ease::OutCubic).SetLoops(2, Loop::BackAndForth);
  totals[side] += damage;
  MoveBar();
}

// ---- barriers

void ForgingBattleGauge::RaiseBarrier(Side owner) {
  const size_t i = size_t(owner);
  barrierStates[owner] = BarrierState::Standing;
  // The new number makes SetBarrierRate ignore hits on the barrier before. Initialize doesn't
  // reset it, so the numbers go on across positions.
  ++barriers[owner];
  KillTweensOf(*barrierGauges[i]);
  KillTweensOf(*barrierMarks[i]);
  KillTweensOf(*barrierVeils[i]);
  barrierGauges[i]->SetFillAmount(1);
  barrierMarks[i]->SetAlpha(0);
  FadeTo(*barrierVeils[i], 0.5f, 0.3).SetEase(Ease::OutCubic);
  FadeTo(*flowers[size_t(Opposing(owner))], 0, 0.3).SetEase(Ease::OutCubic);
  barrierSparks[i]->SetActive(true);
  Burst(owner);
  StartTask(ShowMark(owner));
}

// The mark appears after the veil.
Task<> ForgingBattleGauge::ShowMark(Side owner) {
  co_await Seconds(0.5);
  // The barrier may have gone during the wait; its mark must not appear then.
  if (barrierStates[owner] == BarrierState::None) co_return;
  Manager::AudioManager::Instance()->PlaySe("mission_gauge2_se");
  KillTweensOf(*barrierMarks[size_t(owner)]);
  FadeTo(*barrierMarks[size_t(owner)], 1, 0.3).SetEase(Ease::OutCubic);
}

void ForgingBattleGauge::SetBarrierRate(Side owner, int barrier, int percent) {
  constexpr int nearlyBroken = 19;
  if (barrierStates[owner] == BarrierState::None || barrier != barriers[owner]) return;
  if (percent <= nearlyBroken) {
    KillTweensOf(*barrierMarks[size_t(owner)]);
    barrierMarks[size_t(owner)]->SetAlpha(1);
    FadeTo(*barrierMarks[size_t(owner)], 0.3f, 0.25).SetLoops(-1, Loop::BackAndForth);
  }
  const Tween shrink = FillTo(*barrierGauges[size_t(owner)], float(percent) * 0.01f, 0.4);
  // The barrier stays until its gauge has visibly run empty, 0.4 seconds after the hit.
  if (percent == 0) shrink.OnComplete([this, owner] { HideBarrier(owner); });
}

void ForgingBattleGauge::HideBarrier(Side owner) {
  // A barrier can be ended from here or from ActionEnd. Only the first call finds a state other
  // than None, so the burst and the fades don't run twice.
  if (std::exchange(barrierStates[owner], BarrierState::None) == BarrierState::None) return;
  KillTweensOf(*barrierMarks[size_t(owner)]);
  KillTweensOf(*barrierVeils[size_t(owner)]);
  FadeTo(*barrierMarks[size_t(owner)], 0, 0.3).SetEase(Ease::OutCubic);
  FadeTo(*barrierVeils[size_t(owner)], 0, 0.3).SetEase(Ease::OutCubic);
  FadeTo(*flowers[size_t(Opposing(owner))], 1, 0.3).SetEase(Ease::OutCubic);
  barrierSparks[size_t(owner)]->SetActive(false);
  Burst(owner);
}

void ForgingBattleGauge::Burst(Side owner) {
  barrierBursts[size_t(owner)]->SetActive(false);
  barrierBursts[size_t(owner)]->SetActive(true);
}

// A missing rate means that the barrier is over without a breaking hit, so it goes at once. A rate
// of 0 only marks it as Broken: it stays visible until SetBarrierRate brings the 0, and later
// calls pass over it.
void ForgingBattleGauge::ActionEnd(const BattleLog::ActionLog& action) {
  for (const Side owner : bothSides) {
    if (barrierStates[owner] != BarrierState::Standing) continue;
    if (!action.BarrierRate[owner]) HideBarrier(owner);
    if (action.BarrierRate[owner] == 0) barrierStates[owner] = BarrierState::Broken;
  }
}

// ---- the boundary follows the bar's edge

Vec2 ForgingBattleGauge::BoundaryIn(const Object& parent) const {
  return (parent.ToWorld().Inverse() * boundary->WorldPosition()).Flat();
}

void ForgingBattleGauge::OnUpdate() {
  const float share = bar->FillAmount();
  // At a fill of 0.75 the boundary stands at three quarters of the width. The player's veil then
  // fills 0.25, which is the rival's part.
  boundary->SetAnchors({{share, 0.5f}, {share, 0.5f}});
  barrierVeils[size_t(Side::Self)]->SetFillAmount(1 - share);
  barrierVeils[size_t(Side::Rival)]->SetFillAmount(share);
}

void ForgingBattleGauge::Describe(Description& d) {
  using T = ForgingBattleGauge;
  d.Members<&T::bar, &T::boundary, &T::damageTexts, &T::barrierMarks, &T::barrierGauges, &T::barrierVeils, &T::flowers,
            &T::barrierBursts, &T::barrierSparks>();
}

}  // namespace Forging
