/*
 * Shows the leader's banner: a red bar that fills partly and flares up, and a mark for the
 * leader's most important buff. Initialize puts everything into its hidden starting state, and
 * PlayAnimation then runs on fixed delays counted from its call. The mark opens first and starts
 * its endless bobbing only after its images have settled.
 */
#include "mission/battle/mission_top_info_view.h"

#include "engine/draw/image.h"
#include "engine/draw/material.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "mission/battle/schedule.h"

namespace Mission {

static const KnownComponent<MissionTopInfoView> knownMissionTopInfoView;
static const KnownComponent<MissionTopInfoEffectObj> knownEffect;

constexpr float hop = 4;

// ---- the mark

void MissionTopInfoEffectObj::Initialize(BuffType effect) {
  // Everything but Disabled and SKillUp, None included, takes the first sprite. effectSprites
  // needs three entries, since at() throws on a missing one.
  const size_t sprite = effect == BuffType::Disabled ? 2 : effect == BuffType::SKillUp ? 1 : 0;
  effectImage->SetSprite(effectSprites.at(sprite));
  // The images start without height, so that PopIn unfolds them upright.
  for (const Ref<Image>& image : {effectImage, upImage}) image->object.SetLocalScale({1, 0, 1});
  object.SetActive(false);
}

void MissionTopInfoEffectObj::PlayAnimation() {
  object.SetActive(true);
  PopIn(effectImage, 0);
  PopIn(upImage, 4 * filmFrame);
  // Bob takes the arrow's height at that moment as its resting place, so it must wait until the
  // hop in PopIn is over, 13 film frames after the start.
  DelayedCall(*this, 2.3, [this] { Bob(); });
}

void MissionTopInfoEffectObj::PopIn(const Ref<Image>& image, double at) {
  DelayedCall(*this, at, [image] { ScaleTo(image->object, 1, 0.4).SetEase(Ease::OutBack); });
  DelayedCall(*this, at + 5 * filmFrame, [image] {
    MoveAnchoredYTo(image->object, image->object.AnchoredPosition().y + hop, 4 * filmFrame).SetEase(Ease::OutQuad);
  });
}

void MissionTopInfoEffectObj::Bob() {
  constexpr double rise = 10 * filmFrame, rest = 2;
  Object& arrow = upImage->object;
  const float y = arrow.AnchoredPosition().y;
  Sequence(arrow)
      .Append(TweenValue(arrow, 0.f, 1.f, rise,
                         [&arrow, y](float share) {
                           // Half a sine wave goes from 0 to 1 and back: halfway the arrow is 4
                           // units higher and 1.3 times as tall. It ends exactly at y, so the
                           // loops don't drift.
                           const float height = std::sin(share * std::numbers::pi_v<float>);
                           arrow.SetAnchoredPosition({arrow.AnchoredPosition().x, y + hop * height});
                           arrow.SetLocalScale({1, 1 + 0.3f * height, 1});
                         }))
      .Wait(rest)
      .SetLoops(-1);
}

void MissionTopInfoEffectObj::Describe(Description& d) {
  using T = MissionTopInfoEffectObj;
  d.Members<&T::effectImage, &T::upImage, &T::effectSprites>();
}

// ---- the banner

void MissionTopInfoView::Initialize(const MissionCharacterInfo& leader) {
  // The size must be read before the bar is emptied, because PlayAnimation computes the filled
  // width from it. A second call would store a width of zero.
  originalBarSize = redBarImage->object.Size();
  redBarImage->object.SetSize({0, originalBarSize.y});
  redBarImage->OwnMaterial().Set("_Factor", 1.f);
  leaderSkillEffectObj = Instantiate<MissionTopInfoEffectObj>(effectParent.Get());
  BuffType shown = BuffType::None;
  // Keeps the winner of each comparison, so one buff remains; an empty list leaves None.
  for (const SkillBuffInfo& buff : leader.buffInfoList) shown = JudgePriorityBuff(shown, buff.type);
  leaderSkillEffectObj->Initialize(shown);
  object.SetActive(false);
}

void MissionTopInfoView::PlayAnimation() {
  constexpr float filled = 0.3f, glow = 1.7f;
  constexpr double fills = 254 * filmFrame, seconds = 14 * filmFrame;
  object.SetActive(true);
  DelayedCall(*this, fills, [this] {
    // A bar 400 units wide fills to 120. Its glow rises from 1 to 1.7 in the first seven film
    // frames and falls back in the other seven, so both end together.
    ResizeTo(redBarImage->object, {filled * originalBarSize.x, originalBarSize.y}, seconds);
    MaterialTo(*redBarImage, "_Factor", glow, seconds / 2).SetLoops(2, Loop::BackAndForth);
  });
  // The mark appears five film frames after the bar begins to fill, while it is still growing.
  DelayedCall(*this, 259 * filmFrame, [this] { leaderSkillEffectObj->PlayAnimation(); });
}

void MissionTopInfoView::Describe(Description& d) {
  using T = MissionTopInfoView;
  d.Members<&T::redBarImage, &T::effectParent>();
}

}  // namespace Mission
