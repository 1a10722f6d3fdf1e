/*
 * Shows how a battle stands: in training by bars for each position and for the leaders, otherwise
 * by the disaster's HP. Initialize has to come first; it sets the bars and creates shares for
 * training alone, and the methods that add to a bar do nothing while shares is empty.
 * PlayAnimation picks one of two timelines and schedules it on the shared Playback, while attacks
 * and skills make the bars grow through calls from outside.
 */
#include "mission/battle/mission_gauge_view.h"

#include "engine/draw/image.h"
#include "engine/particles/particles.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/mini_chara_util.h"
#include "util/text.h"

namespace Mission {

static const KnownComponent<MissionGaugeView> knownMissionGaugeView;
static const KnownComponent<MissionTrainingGauge> knownGauge;

// ---- one position

void MissionTrainingGauge::Initialize() {
  for (const Ref<Image>& bar : {ownBar, rivalBar}) bar->SetFillAmount(0);
  for (const Ref<Image>& flash : {ownFlash, rivalFlash}) flash->SetAlpha(0);
}

void MissionTrainingGauge::GrowBar(float share, CampType camp) {
  const bool isOwn = camp == CampType::Own;
  Image &bar = isOwn ? *ownBar : *rivalBar, &flash = isOwn ? *ownFlash : *rivalFlash;
  Tween& growth = isOwn ? ownGrowth : rivalGrowth;
  // Ends a growth that is still running, so that two tweens don't drive the same bar when hits
  // follow quickly. share is the bar's new total, not the amount added.
  growth.Complete();
  growth = Sequence(object)
               .Append(FillTo(bar, share, 10 * filmFrame).SetEase(Ease::Linear))
               .Join(FillTo(flash, share, 10 * filmFrame).SetEase(Ease::Linear))
               .Insert(0, FadeTo(flash, 0.6f, 5 * filmFrame))
               .Insert(5 * filmFrame, FadeTo(flash, 0, 5 * filmFrame));
}

// The gauge bursts, and a spark flies from its end to the middle of the screen.
void MissionTrainingGauge::GoOut() {
  constexpr double seconds = 20 * filmFrame, wait = 5 * filmFrame;
  gaugeObject->SetActive(false);
  MiniCharaUtil::PlayParticle(lastParticle);
  slideParticle->SetActive(true);
  const Vec3 place = object.LocalPosition();
  // From a gauge at (-300, 200) the spark heads for (300, -200), which cancels the gauge's own
  // offset. x runs evenly while y is eased, so the path bends. Both take equally long, so the end
  // of y can hide the spark for both.
  MoveXTo(*slideParticle, -place.x, seconds).SetEase(Ease::Linear).SetDelay(wait);
  MoveYTo(*slideParticle, -place.y, seconds)
      .SetEase(place.y > 0 ? Ease::OutCubic : Ease::InCubic)
      .SetDelay(wait)
      .OnComplete([this] { slideParticle->SetActive(false); });
}

// ---- the gauges of all positions

void MissionGaugeView::Initialize(const Playback& shown) {
  playback = &shown;
  const Battle& battle = shown.battle;
  canvasGroup->SetAlpha(0);
  disasterCanvasGroup->SetAlpha(0);
  trainingObject->SetActive(battle.IsTraining());
  disasterObject->SetActive(battle.IsDisaster());
  leaderBattleGauge->SetActive(false);
  if (battle.IsTraining()) shares.emplace(battle);
  for (const Ref<MissionTrainingGauge>& gauge : gauges) gauge->Initialize();
  for (const Ref<Image>& bar : {disasterBar, disasterDamageBar}) bar->SetFillAmount(HpShare(battle.disaster.actual_hp));
  ShowHp(battle.disaster.actual_hp);
}

void MissionGaugeView::PlayAnimation() {
  playback->battle.IsTraining() ? PlayTrainingAnimation() : PlayDisasterAnimation();
}

// ---- a rival battle

void MissionGaugeView::PlayTrainingAnimation() {
  const Schedule& schedule = playback->schedule;
  if (schedule.playBattleField) {
    playback->At(schedule.camp + 291 * filmFrame, [this] { FadeTo(*canvasGroup, 1, 0.2); });
    playback->At(schedule.leaders + 693 * filmFrame, [this] {
      for (const Ref<MissionTrainingGauge>& gauge : gauges) gauge->GoOut();
    });
  }
  if (!schedule.playLeaderBattle) return;
  playback->At(schedule.leaders + 717 * filmFrame, [this] {
    // This fills the rival's bar to 1 - 0 = 1, so the bar must be emptied afterwards; it then
    // stays empty until Clash.
    ShowLeaderBars(0);
    leaderRivalBar->SetFillAmount(0);
    leaderBattleGauge->SetActive(true);
    MiniCharaUtil::PlayParticle(leaderSpreadParticle);
  });
  playback->At(schedule.leaders + 733 * filmFrame, [this] {
    FillTo(*leaderOwnBar, shares->ownRatio, 17 * filmFrame).SetEase(Ease::Linear);
    // The spark rides on the end of the own bar: a share of 0.6 on a width of 400 takes it to 240
    // in the same 17 frames.
    MoveAnchoredXTo(*leaderSpark, shares->ownRatio * leaderOwnBar->object.LocalRect().width, 17 * filmFrame)
        .SetEase(Ease::Linear);
  });
  playback->At(schedule.beams + 841 * filmFrame, [this] { Clash(); });
}

void MissionGaugeView::ShowLeaderBars(float ownShare) {
  leaderOwnBar->SetFillAmount(ownShare);
  leaderRivalBar->SetFillAmount(1 - ownShare);
  leaderSpark->SetAnchoredPosition({ownShare * leaderOwnBar->object.LocalRect().width, 0});
}

void MissionGaugeView::Clash() {
  constexpr double seconds[] = {8 * filmFrame, 2 * filmFrame, 10 * filmFrame};
  const std::array<float, 3> waypoints = ClashWaypoints(shares->ownRatio);
  const Sequence clash(object);
  // With an own share of 0.6 the rival's bar fills to 0.4 and the two meet; from then on
  // ShowLeaderBars keeps their sum at 1.
  clash.Append(FillTo(*leaderRivalBar, 1 - shares->ownRatio, 2 * filmFrame).SetEase(Ease::Linear));
  float from = shares->ownRatio;
  // Each leg starts where the one before it ended: exchange returns the old from and stores the
  // next one. seconds needs an entry for each waypoint.
  for (size_t i = 0; i < waypoints.size(); ++i)
    clash.Append(TweenValue(*this, std::exchange(from, waypoints[i]), waypoints[i], seconds[i], [this](float share) {
                   ShowLeaderBars(share);
                 }).SetEase(Ease::Linear));
}

void MissionGaugeView::Grow(PositionType position, float by, CampType camp) {
  // filled is indexed by the position's value, gauges by that value less 1. The total is kept here
  // because the bar itself may still be on its way to it.
  float& fill = filled[size_t(position)][size_t(camp)];
  fill += by;
  gauges[size_t(position) - 1]->GrowBar(fill, camp);
}

void MissionGaugeView::AddTrainingBarSmallAttack(int place, CampType camp) {
  if (shares && place > 0) Grow(PositionOf(place), shares->SmallAttack(playback->battle, place, camp), camp);
}

void MissionGaugeView::AddTrainingBarSkill(int place) {
  if (!shares || place == 0) return;
  // A skill moves the bars of both camps, a small attack just the bar of the camp it is called
  // for.
  for (const CampType camp : {CampType::Own, CampType::Rival})
    Grow(PositionOf(place), shares->Skill(playback->battle, place, camp), camp);
}

Vec3 MissionGaugeView::GaugeLeftEnd(PositionType position) const {
  const Object& gauge = gauges[size_t(position) - 1]->object;
  // The left edge is turned into world coordinates, so that a cut-in with another parent can aim
  // at it.
  return gauge.ToWorld() * Vec3{gauge.LocalRect().x, 0};
}

void MissionGaugeView::HideLeaderBattleGauge() { leaderBattleGauge->SetActive(false); }

// ---- a disaster

float MissionGaugeView::HpShare(int hp) const {
  // HP before and after a hit are measured against the same maximum; the lower bound of 1 prevents
  // a division by zero when no maximum is set.
  return float(hp) / float(std::max(playback->battle.disasterAfter.max_hp, 1));
}

void MissionGaugeView::ShowHp(int hp) { disasterHp->SetText("HP:" + Util::Get3DigitSring(hp)); }

void MissionGaugeView::PlayDisasterAnimation() {
  const Schedule& schedule = playback->schedule;
  // Without the leaders' battle no hits are scheduled, and the gauge stays at the alpha of 0 that
  // Initialize gave it.
  if (!schedule.playLeaderBattle) return;
  schedule.playBaseCamp ? FillDisasterGauge() : disasterCanvasGroup->SetAlpha(1);
  for (const auto& [time, before, after] : schedule.DisasterHits(playback->battle, Random::Shared()))
    playback->At(time, [this, before, after] { AnimateDisasterGauge(before, after); });
  playback->At(schedule.result + 936 * filmFrame, [this] { FadeTo(*disasterCanvasGroup, 0, 10 * filmFrame); });
}

void MissionGaugeView::FillDisasterGauge() {
  // Has to be read before the bars are emptied, because Initialize left the target share in the
  // bar.
  const float share = disasterBar->FillAmount();
  disasterBar->SetFillAmount(0);
  disasterDamageBar->SetFillAmount(0);
  disasterHp->SetAlpha(0);
  playback->At(2, [this] { FadeTo(*disasterCanvasGroup, 1, 0.1); });
  // The damage bar is filled once the main bar has arrived, ready to show what the first hit
  // takes.
  playback->At(3, [this, share] {
    FillTo(*disasterBar, share, 0.5).OnComplete([this, share] { disasterDamageBar->SetFillAmount(share); });
  });
  playback->At(3.5, [this] { FadeTo(*disasterHp, 1, 10 * filmFrame); });
}

// The lost part is white for a moment.
void MissionGaugeView::AnimateDisasterGauge(int beforeHp, int afterHp) {
  constexpr double disasterBarDuration = 10 * filmFrame;
  const float share = HpShare(afterHp);
  // Completing the old fade leaves the alpha at 0, so this must come before SetAlpha(1). The
  // number's tween runs on the view, not on the bar, and is completed separately.
  CompleteTweensOf(*disasterDamageBar);
  disasterHpTweener.Complete();
  disasterDamageBar->SetAlpha(1);
  // From 888 to 250 of 999 this bar drops at once to about 0.25, while the damage bar stays at
  // about 0.89, fades within 10 frames and shrinks when it can no longer be seen.
  disasterBar->SetFillAmount(share);
  FadeTo(*disasterDamageBar, 0, disasterBarDuration).OnComplete([this, share] {
    disasterDamageBar->SetFillAmount(share);
  });
  disasterHpTweener = TweenValue(*this, beforeHp, afterHp, disasterBarDuration, [this](int hp) { ShowHp(hp); });
}

void MissionTrainingGauge::Describe(Description& d) {
  using T = MissionTrainingGauge;
  d.Members<&T::gaugeObject, &T::ownBar, &T::rivalBar, &T::ownFlash, &T::rivalFlash, &T::lastParticle,
            &T::slideParticle>();
}

void MissionGaugeView::Describe(Description& d) {
  using T = MissionGaugeView;
  d.Members<&T::canvasGroup, &T::disasterCanvasGroup, &T::trainingObject, &T::disasterObject, &T::leaderBattleGauge,
            &T::leaderSpark, &T::gauges, &T::leaderOwnBar, &T::leaderRivalBar, &T::disasterBar, &T::disasterDamageBar,
            &T::disasterHp, &T::leaderSpreadParticle>();
}

}  // namespace Mission
