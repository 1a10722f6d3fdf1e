#include "engine/widgets/repeat_button.h"

#include "engine/description.h"
#include "engine/input/pointer.h"

static const KnownComponent<RepeatButton> knownRepeatButton;

void RepeatButton::OnPointerDown(PointerEvent&) {
  Cancel();
  if (object.InGroups().interactable) hold_ = StartRoutine(Repeat());
}

void RepeatButton::OnPointerUp(PointerEvent& event) {
  if (event.isDragged) Cancel();
}

// In a list, a finger that leaves the button may be about to scroll, so there is no last step.
void RepeatButton::OnPointerExit(PointerEvent&) { Pointer::FindHandler(Hook::Drag, &object) ? Cancel() : Release(); }

Task<> RepeatButton::Repeat() {
  co_await Seconds(delay);
  while (true) {
    step.Raise();
    co_await Seconds(interval);
  }
}

void RepeatButton::Release() {
  if (!IsHeld()) return;
  Cancel();
  step.Raise();
}

void RepeatButton::Describe(Description& d) {
  using T = RepeatButton;
  d.Members<&T::step, &T::delay, &T::interval>();
}
