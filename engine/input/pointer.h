// The pointer: fingers on the screen, and the mouse, which counts as a finger while its button is held.
//
// A press goes to the topmost visual below it that takes taps, and from there up to the first object that handles it:
// one with a running component that overrides the hook. All positions are screen pixels, from the lower left corner.
#pragma once

#include "core/geometry.h"
#include "engine/component_type.h"

class Object;

// The argument of Component's pointer hooks.
struct PointerEvent {
  int64_t finger = 0;
  Vec2 position;
  Vec2 delta;  // how far it moved in this frame; OnScroll: turns of the wheel, y > 0 away from the player
  Vec2 pressPosition;
  Object* pressed = nullptr;  // the object that handles the press; null once another object has taken over the drag
  Object* under = nullptr;    // the topmost object at the position now
  bool isDragged = false;     // whether the finger has moved far enough for a drag
  bool dragsAtOnce = false;   // OnPointerDown may set this: then the smallest move is a drag
  double pressTime = 0;       // when the finger went down, in unscaled time; slow frames deliver it later
  double tapsSince = 0;       // the pressTime of the first tap in a quick series at one place
};

namespace Pointer {

// ---- objects on the screen
std::vector<Object*> WidgetsAt(Vec2 point);      // all objects that take taps there now, front to back
Object* FindHandler(Hook hook, Object* from);    // the nearest object at or above `from` that handles the hook, or null
Vec2 ScreenPoint(const Object& object);          // where the main camera shows the middle of its rectangle
Vec2 PointOn(const Object& object, Vec2 point);  // this point of the screen in the object's own space, from its pivot

// ---- what the first finger does in this frame. A press and its release never fall into the same frame.
Vec2 Position();  // the finger's position, or its last one if no finger is down
bool WentDown();
bool IsHeld();
bool WentUp();

// ---- all fingers
enum class TouchPhase { Began, Moved, Still, Ended, Cancelled };
struct Touch {
  int64_t finger;
  TouchPhase phase;
  Vec2 position, delta;  // delta: since the last frame
};
std::vector<Touch> Touches();
bool IsMultiTouch();
void SetMultiTouch(bool on);  // off, as at the start: only the first finger counts
// How many pixels the first two fingers moved apart in this frame; less than 0: together. On a desk the mouse wheel
// stands in for them, unless it scrolls something.
float Pinch();

void SetEventsOn(bool on);  // off: no object gets events; what was pressed is let go without a click

// ---- from the device or a test; objects receive them in the next frame. Any number may stand for a finger.
void Press(Vec2 point, int64_t finger = 0);
void Move(Vec2 point, int64_t finger = 0);
void Release(int64_t finger = 0);
void Cancel(int64_t finger = 0);  // the system took the finger away: no click
void Scroll(Vec2 point, Vec2 turns);

}  // namespace Pointer
