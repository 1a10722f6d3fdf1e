/*
 * Lets an object be dragged by the finger that pressed it. A press only sets isHold; from then on
 * OnUpdate moves the object to the pointer, reports the first position through onTouch, and
 * watches for the finger to lift. The hold ends through Release, either at a click or once the
 * pointer has been up for untilReleased.
 */
#include "framework/controls/swipe_move_button.h"

#include "engine/draw/camera.h"
#include "engine/input/pointer.h"
#include "engine/time.h"
#include "util/debug.h"

static const KnownComponent<SwipeMoveButton> knownSwipeMoveButton;

// Seconds after which a finger that was lifted beside the button counts as released.
constexpr double untilReleased = 0.1;

void SwipeMoveButton::Initialize(Callback touch, Callback release) {
  onTouch = std::move(touch);
  onRelease = std::move(release);
}

void SwipeMoveButton::OnPointerDown(PointerEvent&) {
  Debug::LogFormat("OnPointerDown : {}", object.Name());
  isHold = true;
  isCalledOnTouch = false;
}

void SwipeMoveButton::OnPointerClick(PointerEvent&) {
  Debug::LogFormat("OnPointerClick : {}", object.Name());
  if (isHold) Release();
}

void SwipeMoveButton::Release() {
  isHold = false;
  if (onRelease) onRelease(lastPos);
}

void SwipeMoveButton::OnUpdate() {
  if (!isHold) return;
  Follow();
  const Vec2 position = object.LocalPosition().Flat();
  // Asked after Follow, so that onTouch gets a position that is already under the finger. The flag
  // is set even if there is no onTouch.
  if (!std::exchange(isCalledOnTouch, true) && onTouch) onTouch(position);
  // Moves on while the finger is down, so the wait is counted from the lift.
  if (Pointer::IsHeld()) lastHeld = Time::Now();
  if (Time::Now() - lastHeld >= untilReleased - timeSlack) Release();
  lastPos = position;
}

void SwipeMoveButton::Follow() {
  object.SetWorldPosition(Camera::Main().ScreenToWorld(Pointer::Position()));
  // Keeps only x and y, so that no depth from the camera's conversion stays in the local position.
  object.SetLocalPosition(object.LocalPosition().Flat());
}
