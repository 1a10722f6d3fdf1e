/*
 * Lets a released list coast as ScrollView does, and once it is slow enough, pulls it to the place
 * that Nearest chooses. isLoose is true from the release until the list has arrived or is grabbed
 * again.
 */
#include "minigames/af2025/live/auto_align_scroll_view.h"

#include "engine/object.h"
#include "engine/time.h"

namespace AF2025 {

static const KnownComponent<AutoAlignScrollView> knownAutoAlignScrollView;

float AutoAlignScrollView::Nearest(float x, float elementWidth, float hidden) {
  // With elements of 100 and 250 hidden, -130 goes to -100, but -240 goes to the end at -250,
  // which is closer than -200. If everything fits, `hidden` is at most 0 and the result is 0.
  const float end = -std::max(hidden, 0.f), whole = std::nearbyint(x / elementWidth) * elementWidth;
  return std::abs(x - end) < std::abs(x - whole) ? end : std::clamp(whole, end, 0.f);
}

void AutoAlignScrollView::OnLateUpdate() {
  constexpr float stopThreshold = 120, snappingSpeed = 12, near = 0.5f;
  ScrollView::OnLateUpdate();
  if (!isLoose || std::abs(velocity.x) > stopThreshold) return;
  const Vec2 place = content->AnchoredPosition();
  const float target = Nearest(place.x, elementWidth, content->Size().x - object.Size().x);
  isLoose = std::abs(target - place.x) > near;
  // Ends the coasting, which would otherwise work against the pull.
  Stop();
  // At 60 frames per second, each frame covers 12 / 60 = 0.2 of the remaining distance. The limit
  // of 1 prevents overshooting after a long frame, and within 0.5 of the target the list jumps
  // there.
  const float share = isLoose ? std::min(snappingSpeed * Time::Delta(), 1.f) : 1;
  content->SetAnchoredPosition({std::lerp(place.x, target, share), place.y});
}

void AutoAlignScrollView::OnBeginDrag(PointerEvent& event) {
  isLoose = false;
  ScrollView::OnBeginDrag(event);
}

void AutoAlignScrollView::OnEndDrag(PointerEvent& event) {
  ScrollView::OnEndDrag(event);
  isLoose = horizontal;
}

void AutoAlignScrollView::Describe(Description& d) {
  ScrollView::Describe(d);
  d.Members<&AutoAlignScrollView::elementWidth>();
}

}  // namespace AF2025
