#include "framework/windows/window_curtain.h"

#include "engine/time.h"

static const KnownComponent<WindowCurtain> known;

void WindowCurtain::OnEnable() { shownAt = Time::UnscaledNow(); }

// Ignores the second tap of a double tap on the button that has opened the window.
void WindowCurtain::OnPointerDown(PointerEvent& event) {
  constexpr double doubleTap = 0.4;
  if (Time::UnscaledNow() - shownAt > doubleTap) Z8Button::OnPointerDown(event);
}
