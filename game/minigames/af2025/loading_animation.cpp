/*
 * Covers the screen while a scene loads. StartAnimation lets the icon and background grow from a
 * fixed spot into place, while FadeIn shows them there at full size and only changes their
 * opacity. Both begin with Show, which sets the starting state.
 */
#include "minigames/af2025/loading_animation.h"

#include "engine/motion/tween.h"
#include "engine/widgets/canvas_group.h"

namespace AF2025 {

static const KnownComponent<LoadingAnimation> knownLoadingAnimation;

constexpr double showAnimationDuration = 0.3, fadeAnimationDuration = 0.5;
constexpr Vec2 iconStartPosition{-235, -524};

void LoadingAnimation::Show(Vec2 place, float scale, float alpha) {
  // A FadeOut may still be running, and would switch the object off in the middle of the new
  // animation.
  KillTweensOf(*canvasGroup);
  canvasGroup->SetAlpha(alpha);
  for (const Ref<Object>& part : {icon, background}) {
    KillTweensOf(*part);
    part->SetAnchoredPosition(place);
    part->SetLocalScale(scale);
  }
  object.SetActive(true);
}

Task<> LoadingAnimation::StartAnimation() {
  Show(iconStartPosition, 0, 1);
  for (const Ref<Object>& part : {icon, background}) {
    MoveAnchoredTo(*part, {}, showAnimationDuration).SetEase(Ease::OutQuad);
    ScaleTo(*part, 1, showAnimationDuration).SetEase(Ease::OutQuad);
  }
  // The tweens above aren't awaited, so this waits for as long as they take.
  co_await Seconds(showAnimationDuration);
}

Task<> LoadingAnimation::FadeIn() {
  Show({}, 1, 0);
  co_await FadeTo(*canvasGroup, 1, fadeAnimationDuration);
}

void LoadingAnimation::FadeOut() {
  KillTweensOf(*canvasGroup);
  FadeTo(*canvasGroup, 0, fadeAnimationDuration).OnComplete([this] { object.SetActive(false); });
}

void LoadingAnimation::Describe(Description& d) {
  using T = LoadingAnimation;
  d.Members<&T::canvasGroup, &T::icon, &T::background>();
}

}  // namespace AF2025
