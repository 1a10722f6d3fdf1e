/*
 * Raises OnClick on the press itself, and OnRelease on the first click, exit or disabling that
 * follows.
 */
#include "framework/controls/press_and_hold_button.h"

#include "engine/description.h"

static const KnownComponent<PressAndHoldButton> knownPressAndHoldButton;

void PressAndHoldButton::OnPointerDown(PointerEvent&) {
  isPress = true;
  OnClick.Raise();
}

void PressAndHoldButton::Release() {
  // The flag is cleared before the event is raised, so a listener that disables the button causes
  // no second release.
  if (std::exchange(isPress, false)) OnRelease.Raise();
}

void PressAndHoldButton::Describe(Description& d) {
  d.Field("click", &PressAndHoldButton::OnClick);
  d.Field("release", &PressAndHoldButton::OnRelease);
}
