#include "framework/windows/window_curtain.h"

#include "engine/description.h"
#include "engine/input/pointer.h"
#include "engine/time.h"

static const KnownComponent<WindowCurtain> knownWindowCurtain;

void WindowCurtain::OnEnable() { shownAt = Time::UnscaledNow(); }

// A player who keeps tapping where the button was has to pause first.
void WindowCurtain::OnPointerDown(PointerEvent& event) {
  if (event.pressTime > shownAt + deafFor && event.tapsSince > shownAt) Z8Button::OnPointerDown(event);
}

void WindowCurtain::Describe(Description& d) {
  Z8Button::Describe(d);
  d.Members<&WindowCurtain::deafFor>();
}
