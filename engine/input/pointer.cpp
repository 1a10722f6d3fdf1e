/*
 * Passes the public Pointer functions on to the current world's Pointers. The queries read the
 * state that its last Step left, while Press, Move, Release, Cancel and Scroll just queue an
 * input, which has no effect on fingers or objects until a Step takes it.
 */
#include "engine/input/pointer.h"

#include "engine/input/hits.h"
#include "engine/input/pointers.h"
#include "engine/world.h"

using Kind = Pointers::Kind;

static Pointers& ThePointers() { return *World::Current().pointers; }

// False if no finger is listed, so WentDown, IsHeld and WentUp are then all false.
static bool IsFirst(std::initializer_list<Pointer::TouchPhase> phases) {
  const Pointer::Touch* first = ThePointers().First();
  return first && std::ranges::find(phases, first->phase) != phases.end();
}

namespace Pointer {

Vec2 Position() { return ThePointers().Position(); }
bool WentDown() { return IsFirst({TouchPhase::Began}); }
bool IsHeld() { return IsFirst({TouchPhase::Began, TouchPhase::Moved, TouchPhase::Still}); }
// Works because a lifted finger stays listed until the next frame begins.
bool WentUp() { return IsFirst({TouchPhase::Ended, TouchPhase::Cancelled}); }

std::vector<Touch> Touches() { return ThePointers().Touches(); }
bool IsMultiTouch() { return ThePointers().isMultiTouch; }
void SetMultiTouch(bool on) { ThePointers().isMultiTouch = on; }
float Pinch() { return ThePointers().Pinch(); }
void SetEventsOn(bool on) { ThePointers().SetEventsOn(on); }

void Press(Vec2 point, int64_t finger) { ThePointers().Add({Kind::Press, finger, point}); }
void Move(Vec2 point, int64_t finger) { ThePointers().Add({Kind::Move, finger, point}); }
void Release(int64_t finger) { ThePointers().Add({Kind::Release, finger}); }
void Cancel(int64_t finger) { ThePointers().Add({Kind::Cancel, finger}); }
void Scroll(Vec2 point, Vec2 turns) { ThePointers().Add({Kind::Scroll, 0, point, turns}); }

}  // namespace Pointer
