/*
 * Turns a sideways drag into one page turn. OnPointerDown arms canDrag, OnDrag measures the
 * distance from the press point, and Flip disarms it again before it raises the event that
 * SetSlideAction has filled.
 */
#include "framework/windows/window_slide_controller.h"

#include "engine/description.h"
#include "engine/input/pointer.h"
#include "framework/controls/control_sound.h"
#include "framework/controls/z8_button.h"
#include "util/platform/screen.h"

static const KnownComponent<WindowSlideController> knownWindowSlideController;

void WindowSlideController::SetSlideAction(std::function<void()> left, std::function<void()> right) {
  // Empty the event first, so that a second call replaces the old action instead of adding to it.
  OnPointerDown_Left = {};
  OnPointerDown_Left.Add(*this, std::move(left));
  OnPointerDown_Right = {};
  OnPointerDown_Right.Add(*this, std::move(right));
}

void WindowSlideController::OnPointerDown(PointerEvent&) { canDrag = true; }

// A drag to the right shows the previous page.
void WindowSlideController::OnDrag(PointerEvent& event) {
  if (!canDrag || !event.under) return;
  const float way = Util::OnPhone(event.position - event.pressPosition).x;
  if (way > moveThreshold) Flip(leftArrow, OnPointerDown_Left);
  if (way < -moveThreshold) Flip(rightArrow, OnPointerDown_Right);
}

void WindowSlideController::Flip(const Ref<Object>& arrow, const Event<>& event) {
  // A hidden arrow leaves canDrag set, so the same press can still turn the page the other way.
  if (!arrow->IsActive()) return;
  canDrag = false;
  if (z8Button) z8Button->LetGo();
  PlayControlSound(slideSe);
  event.Raise();
}

void WindowSlideController::Describe(Description& d) {
  using T = WindowSlideController;
  d.Members<&T::moveThreshold, &T::slideSe, &T::leftArrow, &T::rightArrow>();
  d.OptionalMembers<&T::z8Button>();
  d.Field("left", &T::OnPointerDown_Left);
  d.Field("right", &T::OnPointerDown_Right);
}
