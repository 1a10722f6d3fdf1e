#include "framework/windows/window_curtain.h"

#include "engine/time.h"

static const KnownComponent<WindowCurtain> known;

void WindowCurtain::OnEnable() { shownAt = Time::UnscaledNow(); }

// Who has opened the window with a double tap meant both taps for its button.
void WindowCurtain::OnPointerDown(PointerEvent& event) {
  constexpr double doubleTap = 0.4;
  if (Time::UnscaledNow() - shownAt > doubleTap) Z8Button::OnPointerDown(event);
}
