#include "framework/windows/window_curtain.h"

#include "engine/description.h"
#include "engine/time.h"

static const KnownComponent<WindowCurtain> knownWindowCurtain;

void WindowCurtain::OnEnable() { shownAt = Time::UnscaledNow(); }

void WindowCurtain::OnPointerDown(PointerEvent& event) {
  if (Time::UnscaledNow() - shownAt > deafFor) Z8Button::OnPointerDown(event);
}

void WindowCurtain::Describe(Description& d) {
  Z8Button::Describe(d);
  d.Members<&WindowCurtain::deafFor>();
}
