/*
 * Judges a press by where and how fast it ends. OnPointerDown stores time and place; a click, or
 * an exit onto something else, then measures the way, and OnSlide is raised if it was sideways,
 * long and quick enough. LetGo clears the press, so each press is judged at most once, even if an
 * exit is followed by a click.
 */
#include "framework/controls/z8_button_slide.h"

#include "engine/description.h"
#include "engine/time.h"
#include "framework/controls/button_umpire.h"
#include "framework/controls/control_sound.h"
#include "util/platform/screen.h"

static const KnownComponent<Z8ButtonSlide> knownZ8ButtonSlide;

namespace {
// The length and speed that a slide must exceed, in pixels of a phone.
struct SlideLimits {
  float pixels, pixelsPerSecond;
};
}  // namespace
constexpr SlideLimits usualLimits{10, 200}, highSensitivity{5, 100};

void Z8ButtonSlide::OnPointerDown(PointerEvent& event) {
  if (!TakesPress()) return;
  _isPressed = true;
  pressed_time = Time::Now();
  pressed_pos = event.position;
  Shrink();
}

// If the system has taken the finger away, event.under is null, and the slide doesn't count.
void Z8ButtonSlide::OnPointerExit(PointerEvent& event) {
  if (event.under) return OnPointerClick(event);
  LetGo();
}

bool Z8ButtonSlide::LetGo() {
  if (!std::exchange(_isPressed, false)) return false;
  SpringBack();
  return true;
}

void Z8ButtonSlide::OnPointerClick(PointerEvent& event) {
  // From the release back to the press: a finger that goes from x = 300 to x = 200 gives 100, so
  // positive means left.
  const Vec2 way = pressed_pos - event.position;
  // LetGo stands first because the press must end and the area spring back even if the slide is
  // then refused.
  if (!LetGo() || !ButtonUmpire::isEnabled() || !IsSlide(Util::OnPhone(way))) return;
  PlayControlSound(slideSE);
  // A copy, so that the event that came in keeps its own delta.
  PointerEvent slide = event;
  slide.delta = way;
  OnSlide.Raise(slide);
}

bool Z8ButtonSlide::IsSlide(Vec2 way) const {
  const SlideLimits limits = IsHighSensitivity ? highSensitivity : usualLimits;
  const double seconds = Time::Now() - pressed_time;
  const bool isSideways = std::abs(way.x) > std::abs(way.y);
  // With the usual limits, 30 pixels in 0.1 seconds count, as they exceed both 10 and 200 * 0.1 =
  // 20. In 0.2 seconds they don't, as more than 40 would be needed.
  return isSideways && way.Length() > limits.pixels && way.Length() > limits.pixelsPerSecond * seconds;
}

void Z8ButtonSlide::Describe(Description& d) {
  Pressable::Describe(d);
  d.Field("slide", &Z8ButtonSlide::OnSlide);
  d.Members<&Z8ButtonSlide::slideSE, &Z8ButtonSlide::IsHighSensitivity>();
}
