/*
 * Draws and animates the header of a run. A stamina change stores the new value at once and feeds
 * the values in between to Draw, which sets the bars, text, colour and blinking. A dropped
 * treasure flies to its counter, and its count is written only at the end of the flight. The moves
 * are kept in members, so that a new one first completes the one before it.
 */
#include "training/views/gauges.h"

#include "training/results/result_widgets.h"
#include "training/views/ikusei_sound_manager.h"
#include "util/colours.h"

namespace Ikusei {

void StaminaGauge::SetStamina(int num) {
  staminaTweener.Complete();
  // currentStamina holds the target from here on, while the bar is still moving, so SetMaxStamina
  // can redraw from it.
  const int from = std::exchange(currentStamina, num);
  staminaTweener =
      TweenValue(*this, float(from), float(num), 0.5, [this](float stamina) { Draw(stamina); }).SetEase(Ease::OutCirc);
}

void StaminaGauge::SetMaxStamina(int num) {
  maxStamina = num;
  Draw(float(currentStamina));
}

void StaminaGauge::Draw(float stamina) {
  const int shown = int(std::nearbyint(stamina));
  const float share = stamina / float(maxStamina);
  // With 120 of 100 the share is 1.2: the main bar is full and the exceeding bar shows 0.2.
  staminaBar->SetFillAmount(std::min(share, 1.f));
  exceedStaminaBar->SetFillAmount(std::max(share - 1, 0.f));
  staminaText->SetText(shown > maxStamina ? fmt::format("<color=#39FDFF>{}</color>／{}", shown, maxStamina)
                                          : fmt::format("{}／{}", shown, maxStamina));

  const bool isLow = shown <= 30;
  if (!isLow) staminaFadeTweener.Kill();
  const int colour = isLow ? 0xff6470 : shown <= 60 ? 0xffd34e : 0x6fe09a;
  // Draw runs on each step of a move, so a low bar keeps its present alpha; setting 1 here would
  // disturb the blinking.
  staminaBar->SetColour(Util::ConvertHexColorToColor(colour, isLow ? staminaBar->Alpha() : 1));
  if (isLow && !staminaFadeTweener.IsPlaying())
    staminaFadeTweener = FadeTo(*staminaBar, 0, 1).SetEase(Ease::InCubic).SetLoops(-1, Loop::BackAndForth);
}

void StaminaGauge::Describe(Description& d) {
  using T = StaminaGauge;
  d.Members<&T::staminaBar, &T::exceedStaminaBar, &T::staminaText>();
}
static const KnownComponent<StaminaGauge> knownGauge;

void TreasureCounter::SetDropNum(int numN, int numR) {
  SetCount(false, numN);
  SetCount(true, numR);
}

void TreasureCounter::SetCount(bool isRare, int count) {
  counts[isRare] = count;
  treasureNum[isRare]->SetText(std::to_string(count));
}

Tween TreasureCounter::DropItem(ItemDrop drop) {
  if (drop.type == DropItemType::None) return {};
  CompleteDropAnimetion();
  const bool isRare = drop.type == DropItemType::Rare;
  IkuseiSoundManager::PlaySE(isRare ? IkuseiSoundManager::SENameTresureGold : IkuseiSoundManager::SENameTresureNomal);

  Object& box = moveTresureBox->object;
  box.SetWorldPosition(tresurePos[isRare]->WorldPosition());
  // Placing the box on the counter for a moment converts the counter's position into the box's
  // local space. The box then starts from its local origin.
  const Vec3 target = box.LocalPosition();
  box.SetLocalPosition({});
  box.SetLocalScale(1);
  box.SetActive(true);
  moveTresureBox->SetSprite(TreasureBoxSprite(isRare));
  moveTresureBox->SetAlpha(0);
  dropParticle->SetActive(true);

  // The box fades in until 0.3 s, rests until 0.6 and shrinks while it flies until 0.8. On the way
  // a rare box swings 20 past the target; a normal one with target.x 200 passes x = 0 first.
  return dropAnimeSeq = Sequence(*this)
                            .Append(FadeTo(*moveTresureBox, 1, 0.3))
                            .Insert(0.6, ScaleTo(box, 0, 0.2).SetEase(Ease::Linear))
                            .Insert(0.6, MoveYTo(box, target.y, 0.2).SetEase(Ease::Linear))
                            .Insert(0.6, MoveXTo(box, isRare ? target.x + 20 : target.x / 2 - 100, 0.1))
                            .Insert(0.7, MoveXTo(box, target.x, 0.1).SetEase(Ease::InQuad))
                            .Call([this, isRare, drop] {
                              moveTresureBox->object.SetActive(false);
                              dropParticle->SetActive(false);
                              // drop.count is the new total: SetCount overwrites the old number
                              // and does not add to it.
                              SetCount(isRare, drop.count);
                            });
}

void TreasureCounter::Describe(Description& d) {
  using T = TreasureCounter;
  d.Members<&T::treasureNum, &T::tresurePos, &T::moveTresureBox, &T::dropParticle>();
}
static const KnownComponent<TreasureCounter> knownCounter;

void SlidingPanel::MoveTo(float y, double duration) {
  viewMoveTweener.Complete();
  viewMoveTweener = MoveAnchoredYTo(object, y, duration);
  if (duration <= 0) viewMoveTweener.Complete();
}

void SlidingPanel::Describe(Description& d) { d.Members<&SlidingPanel::viewMoveHeight>(); }
static const KnownComponent<SlidingPanel> knownPanel;

}  // namespace Ikusei
