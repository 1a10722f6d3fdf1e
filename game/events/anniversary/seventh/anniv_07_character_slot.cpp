/*
 * Moves one character by changing the position, rotation and scale of miniKyaraRoot, and passes
 * animations and drawing order on to the figure. Initialize has to come first, since it supplies
 * the places and the index that the other methods read. The figure is added later by
 * CreateMiniKyara; until then, requests for animations or a drawing order are skipped. WarpTo and
 * MoveToAsync lead to named places, while PlayMotionAsync starts from wherever the character is,
 * so that motions can be chained.
 */
#include "events/anniversary/seventh/anniv_07_character_slot.h"

#include "engine/description.h"
#include "engine/object.h"
#include "engine/templates/templates.h"
#include "engine/time.h"
#include "engine/widgets/canvas.h"
#include "events/anniversary/anniversary_rewards.h"
#include "figures/mini/z8_mini_kyara.h"

namespace Anniv07LoginBonus {

void Anniv07CharacterSlot::Initialize(int index, const Anniv07Slot& slot) {
  slotIndex = index;
  data = slot;
  WarpTo(Anniv07SlotPosition::Entry);
}

void Anniv07CharacterSlot::CreateMiniKyara() {
  constexpr float scale = 18;
  // A later group may ask again for the same slot; its figure then stays as it is, visible or
  // hidden.
  if (miniKyara) return;
  if (Z8MiniKyara* figure = Anniversary::AddRider(data.charaId, *miniKyaraRoot, scale, slotIndex)) miniKyara = figure;
  SetVisible(false);
}

// Both entries are relative to the wave position: a wave position of {0, 200} gives an Entry of
// {-760, -60}. Keep would fall through to the layout position, so callers have to sort it out
// first, as WarpTo does.
Vec2 Anniv07CharacterSlot::GetPosition(Anniv07SlotPosition position) const {
  constexpr Vec2 entryOffset{-760, -260}, finalEntryOffset{-900, -260}, zoomPosition{0, -200};
  switch (position) {
    case Anniv07SlotPosition::Entry:
      return data.wavePosition + entryOffset;
    case Anniv07SlotPosition::FinalEntry:
      return data.wavePosition + finalEntryOffset;
    case Anniv07SlotPosition::Wave:
      return data.wavePosition;
    case Anniv07SlotPosition::Zoom:
      return zoomPosition;
    default:
      return data.layoutPosition;
  }
}

void Anniv07CharacterSlot::WarpTo(Anniv07SlotPosition position) {
  if (position == Anniv07SlotPosition::Keep) return;
  miniKyaraRoot->SetAnchoredPosition(GetPosition(position));
  // Motions add their rotation to the current one, so a tilt left by an earlier motion must not
  // carry over. The scale stays as it was.
  miniKyaraRoot->SetLocalRotation({});
  SetSortingIndex(position == Anniv07SlotPosition::Layout ? data.layoutSortingIndex : slotIndex);
}

void Anniv07CharacterSlot::SetSortingIndex(int index) {
  if (miniKyara) miniKyara->SetOrderInLayer(index * Anniversary::ordersOfFigure, "Default");
}

void Anniv07CharacterSlot::SetVisible(bool isVisible) { miniKyaraRoot->SetActive(isVisible); }

void Anniv07CharacterSlot::PlayMiniKyaraMotion(MiniKyaraAnimation motion) {
  if (motion != MiniKyaraAnimation::none && miniKyara) miniKyara->PlayAnimation(motion);
}

void Anniv07CharacterSlot::PlayEffect(Anniv07EffectType effectType) {
  if (effectType != Anniv07EffectType::MovingMagic) return;
  // Places the effect where the character is now; it doesn't follow later movements.
  effectRoot->SetAnchoredPosition(miniKyaraRoot->AnchoredPosition());
  Instantiate(TemplateNamed("Anniv07MovingMagic"), effectRoot.Get());
}

// With a canvas 1280 wide, a character counts as gone once x is beyond 860 on either side, which
// is 640 plus the margin.
bool Anniv07CharacterSlot::IsScreenOut() const {
  constexpr float margin = 220;
  const Vec2 half = object.GetInParents<Canvas>()->Root().object.Size() * 0.5f, at = miniKyaraRoot->AnchoredPosition();
  return std::abs(at.x) > half.x + margin || std::abs(at.y) > half.y + margin;
}

// Adds the time of this frame to `elapsed`, and returns the elapsed share of the duration.
static float Advance(float& elapsed, float seconds) {
  // A duration of 0 or less counts as finished at once, which also avoids the division.
  elapsed += Time::Delta();
  return seconds > 0 ? std::min(elapsed / seconds, 1.f) : 1;
}

Task<> Anniv07CharacterSlot::MoveToAsync(Anniv07SlotPosition targetPosition, float durationSeconds, float endScaleRate,
                                         OnProgress onProgress) {
  const Vec2 start = miniKyaraRoot->AnchoredPosition(), end = GetPosition(targetPosition);
  const float startScale = miniKyaraRoot->LocalScale().x;
  for (float elapsed = 0, progress = 0; progress < 1;) {
    progress = Advance(elapsed, durationSeconds);
    // Eases in and out: a progress of 0.25 gives 0.156, and 0.5 gives 0.5. onProgress still
    // receives the linear share.
    const float smooth = progress * progress * (3 - 2 * progress);
    miniKyaraRoot->SetAnchoredPosition(Mix(start, end, smooth));
    miniKyaraRoot->SetLocalScale(Mix(startScale, endScaleRate, smooth));
    onProgress(progress);
    if (progress < 1) co_await NextFrame();
  }
}

Task<> Anniv07CharacterSlot::PlayMotionAsync(Anniv07Motion motion, OnProgress onProgress, bool isStopAtScreenOut) {
  const Vec2 start = miniKyaraRoot->AnchoredPosition();
  const float startRotation = miniKyaraRoot->LocalRotation().z;
  for (float elapsed = 0, progress = 0; progress < 1;) {
    progress = Advance(elapsed, motion.durationSeconds);
    // Offsets are added to the start, not to the previous frame, so errors don't add up.
    miniKyaraRoot->SetAnchoredPosition(start + motion.EvaluatePosition(progress));
    miniKyaraRoot->SetLocalRotation({0, 0, startRotation + motion.EvaluateRotation(progress)});
    // Reports a full 1, as if the motion had run to its end, but leaves the character where it
    // went out.
    if (isStopAtScreenOut && IsScreenOut()) progress = 1;
    onProgress(progress);
    if (progress < 1) co_await NextFrame();
  }
}

void Anniv07CharacterSlot::Describe(Description& d) {
  d.Members<&Anniv07CharacterSlot::miniKyaraRoot, &Anniv07CharacterSlot::effectRoot>();
}

}  // namespace Anniv07LoginBonus
