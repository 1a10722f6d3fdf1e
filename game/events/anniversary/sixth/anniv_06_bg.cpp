/*
 * Moves the layers of the background and keeps the stairs endless, and gives the steps of the
 * stairs uneven animations. In each late update with scrolling on, the director turns the change
 * of scrollValue into a different shift for each layer, then lifts a part of the stairs that has
 * sunk too low.
 */
#include "events/anniversary/sixth/anniv_06_bg.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/clip_player.h"
#include "engine/object.h"
#include "resources/show_sprite.h"

static const KnownComponent<Anniv06_bgDirector> knownDirector;
static const KnownComponent<Anniv06_kaidanAnim> knownStairs;

static void AddRootY(Object& root, float deltaY) {
  root.SetAnchoredPosition(root.AnchoredPosition() + Vec2{0, deltaY});
}

void Anniv06_bgDirector::Initialize(std::string_view main, std::string_view sub) {
  ShowSprite(*bg01, main);
  ShowSprite(*bg02, sub);
}

void Anniv06_bgDirector::OnStart() {
  constexpr float seizaAnimationSpeedMultiplier = 0.02f;
  lastScrollValue = scrollValue;
  // This multiplies the speed the player already has, so differences between the constellations'
  // speeds remain.
  for (ClipPlayer* player : seizaRoot->GetAllInChildren<ClipPlayer>()) player->speed *= seizaAnimationSpeedMultiplier;
}

void Anniv06_bgDirector::OnLateUpdate() {
  if (!activeScrollAnimation) return;
  scrollValue += scrollSpeed;
  // exchange returns the previous value and stores the new one, so way is the distance since the
  // last scrolled frame. With a way of 2 and the default multipliers, the stairs sink by 0.02, the
  // constellations by 0.01 and the sky by 0.002.
  const float way = scrollValue - std::exchange(lastScrollValue, scrollValue);
  AddRootY(*bgRoot, -way * BgScrollMultiplier);
  AddRootY(*seizaRoot, -way * SeizaScrollMultiplier);
  AddRootY(*kaidanRoot, -way * KaidanScrollMultiplier);
  LoopKaidanPart(*kaidan_parts01);
  LoopKaidanPart(*kaidan_parts02);
}

void Anniv06_bgDirector::LoopKaidanPart(Object& part) const {
  constexpr float kaidanPartHeight = 27, lowest = -4;
  // The sum is the part's height including the scrolling of its root. At -4 the part jumps up by
  // two heights, 54, to 50. As the parts alternate, that puts it above the other one.
  if (part.AnchoredPosition().y + kaidanRoot->AnchoredPosition().y <= lowest) AddRootY(part, 2 * kaidanPartHeight);
}

void Anniv06_bgDirector::Describe(Description& d) {
  using T = Anniv06_bgDirector;
  d.Members<&T::KaidanScrollMultiplier, &T::SeizaScrollMultiplier, &T::BgScrollMultiplier, &T::scrollValue,
            &T::scrollSpeed, &T::activeScrollAnimation>();
  d.Members<&T::bg01, &T::bg02, &T::bgRoot, &T::kaidanRoot, &T::seizaRoot, &T::kaidan_parts01, &T::kaidan_parts02>();
}

// ---- the steps

void Anniv06_kaidanAnim::OnStart() {
  std::optional<float> ratio;
  for (ClipPlayer* step : object.GetAllInChildren<ClipPlayer>()) {
    // Each ratio is compared with that of the step before it, so neighbours in the list differ
    // while steps further apart may be alike.
    ratio = GenerateRandomRatioWithSpacing(ratio, Random::Shared());
    ApplyRandomPlayback(*step, *ratio);
  }
}

float Anniv06_kaidanAnim::GenerateRandomRatioWithSpacing(std::optional<float> lastRatio, Random& random) {
  constexpr float minRatioSpacing = 0.1f;
  constexpr int attempts = 10;
  for (int i = 0; i < attempts; ++i)
    if (const float ratio = random.Float(0, 1); !lastRatio || std::abs(ratio - *lastRatio) >= minRatioSpacing)
      return ratio;
  // Reached only with a last ratio, as without one the first attempt returns. It moves by exactly
  // the spacing and stays within 0 to 1: 0.5 gives 0.6, but 0.95 gives 0.85.
  return *lastRatio + minRatioSpacing <= 1 ? *lastRatio + minRatioSpacing : *lastRatio - minRatioSpacing;
}

void Anniv06_kaidanAnim::ApplyRandomPlayback(ClipPlayer& targetAnimation, float ratio) {
  constexpr float speedMin = 0.75f, speedMax = 0.85f;
  targetAnimation.Play();
  targetAnimation.speed = Random::Shared().Float(speedMin, speedMax);
  // The ratio becomes a time within the clip: 0.25 of a clip of 2 seconds starts it at 0.5.
  targetAnimation.Playing()->time = targetAnimation.Playing()->Length() * ratio;
  targetAnimation.Sample();
}
