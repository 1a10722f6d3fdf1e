/*
 * Animates one heart by running three tweens of equal length for position, size and opacity. The
 * end of the fade calls onEnd. Opacity and scale are reset at the start, but the position is taken
 * as it stands.
 */
#include "minigames/af2025/live/heart_effect.h"

#include "engine/draw/image.h"
#include "engine/motion/tween.h"

namespace AF2025 {

Vec2 HeartEffect::SPath(float t) {
  constexpr float sway = 32, rise = 512;
  // One full sway: x is -32 at t = 0.25 and 32 at t = 0.75, while y climbs from 128 to 384.
  return {sway * std::sin(-2 * std::numbers::pi_v<float> * t), rise * std::clamp(t, 0.f, 1.f)};
}

void HeartEffect::StartHeartEffect(std::function<void()> onEnd) {
  constexpr double fadeDuration = 3;
  picture->SetAlpha(1);
  object.SetLocalScale(1);
  const Vec2 start = object.AnchoredPosition();
  TweenValue(*this, 0.f, 1.f, fadeDuration, [this, start](float t) { object.SetAnchoredPosition(start + SPath(t)); });
  ScaleTo(object, 0.005f, fadeDuration).SetEase(Ease::InOutSine);
  FadeTo(*picture, 0, fadeDuration).OnComplete(std::move(onEnd));
}

void HeartEffect::Describe(Description& d) { d.Members<&HeartEffect::picture>(); }

}  // namespace AF2025
