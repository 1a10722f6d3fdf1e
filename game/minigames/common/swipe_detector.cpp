/*
 * Sums the horizontal movement of a drag and raises one event at its end, if the sum is large
 * enough.
 */
#include "minigames/common/swipe_detector.h"

#include "engine/description.h"
#include "engine/draw/screen.h"
#include "engine/input/pointer.h"

static const KnownComponent<SwipeDetector> knownSwipeDetector;

void SwipeDetector::OnDrag(PointerEvent& event) { way += event.delta.x * Screen::CanvasSize().x / Screen::Size().x; }

void SwipeDetector::OnEndDrag(PointerEvent&) {
  constexpr float least = 60;
  // Resetting here makes the next drag start from zero. Going right by 100 and back by 70 leaves
  // 30, which is no swipe.
  const float gone = std::exchange(way, 0.f);
  if (gone < -least) swipedLeft.Raise();
  if (gone > least) swipedRight.Raise();
}

void SwipeDetector::Describe(Description& d) {
  d.Field("left", &SwipeDetector::swipedLeft);
  d.Field("right", &SwipeDetector::swipedRight);
}
