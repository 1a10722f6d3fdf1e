// The pointer: fingers on the screen, and the mouse, which counts as a finger while its button is held.
//
// A press goes to the topmost visual below it that takes taps, and from there up to the first object that handles it:
// one with a running component that overrides the hook. All positions are screen pixels, from the lower left corner.
#pragma once

#include "core/geometry.h"
#include "engine/component_type.h"

class Object;

// What the pointer hooks of Component get.
struct PointerEvent {
  int64_t finger = 0;
  Vec2 position;
  Vec2 delta;  // how far it moved in this frame; OnScroll: turns of the wheel, y > 0 away from the player
  Vec2 pressPosition;
  Object* pressed = nullptr;  // handles the press; null once a drag has taken it over
  Object* under = nullptr;    // the topmost at the position now
  bool isDragged = false;     // it has moved far enough for a drag
  bool dragsAtOnce = false;   // OnPointerDown may set this: then the smallest move is a drag
  double pressTime = 0;       // in unscaled time; long before this frame when slow ones have held the press up
  double tapsSince = 0;  // the pressTime of the first of the taps that have followed each other here without a pause
};

namespace Pointer {

// ---- what lies where
std::vector<Object*> WidgetsAt(Vec2 point);      // all that take taps there, front to back, where they are now
Object* FindHandler(Hook hook, Object* from);    // the nearest at or above from, or null
Vec2 ScreenPoint(const Object& object);          // where the main camera shows the middle of its rectangle
Vec2 PointOn(const Object& object, Vec2 point);  // the point of the object that is seen there, from its pivot

// ---- what the first finger does in this frame. A press and its release never fall into the same frame.
Vec2 Position();  // the last one while no finger is down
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
