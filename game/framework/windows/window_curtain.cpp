#include "framework/windows/window_curtain.h"

#include "engine/description.h"
#include "engine/time.h"
#include "framework/controls/quick_taps.h"

static const KnownComponent<WindowCurtain> knownWindowCurtain;

void WindowCurtain::OnEnable() { deafUntil = Time::UnscaledNow() + deafFor; }

// Whoever taps on and on at the place of the button has to pause first.
void WindowCurtain::OnPointerDown(PointerEvent& event) {
  constexpr double pause = 0.4;
  if (event.pressTime > deafUntil) return Z8Button::OnPointerDown(event);
  if (QuickTaps::IsAtFormerPlace(event)) deafUntil = std::max(deafUntil, Time::UnscaledNow() + pause);
}

void WindowCurtain::Describe(Description& d) {
  Z8Button::Describe(d);
  d.Members<&WindowCurtain::deafFor>();
}
