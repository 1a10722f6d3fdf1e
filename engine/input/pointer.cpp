#include "engine/input/pointer.h"

#include "engine/input/hits.h"
#include "engine/input/pointers.h"
#include "engine/world.h"

using Kind = Pointers::Kind;

static Pointers& All() { return *World::Current().pointers; }

static bool IsFirst(std::initializer_list<Pointer::TouchPhase> phases) {
  const Pointer::Touch* first = All().First();
  return first && std::ranges::find(phases, first->phase) != phases.end();
}

namespace Pointer {

Vec2 Position() { return All().Position(); }
bool WentDown() { return IsFirst({TouchPhase::Began}); }
bool IsHeld() { return IsFirst({TouchPhase::Began, TouchPhase::Moved, TouchPhase::Still}); }
bool WentUp() { return IsFirst({TouchPhase::Ended, TouchPhase::Cancelled}); }

std::vector<Touch> Touches() { return All().Touches(); }
bool IsMultiTouch() { return All().isMultiTouch; }
void SetMultiTouch(bool on) { All().isMultiTouch = on; }
float Pinch() { return All().Pinch(); }
void SetEventsOn(bool on) { All().SetEventsOn(on); }

void Press(Vec2 point, int64_t finger) { All().Add({Kind::Press, finger, point}); }
void Move(Vec2 point, int64_t finger) { All().Add({Kind::Move, finger, point}); }
void Release(int64_t finger) { All().Add({Kind::Release, finger}); }
void Cancel(int64_t finger) { All().Add({Kind::Cancel, finger}); }
void Scroll(Vec2 point, Vec2 turns) { All().Add({Kind::Scroll, 0, point, turns}); }

}  // namespace Pointer
