/*
 * Counts touches in two counters, and builds every wait on comparing a counter with its value when
 * the wait began, so earlier touches don't end it. The race behind Skippable is here too.
 */
#include "training/views/touch_manager.h"

#include "engine/time.h"
#include "framework/reading_time.h"
#include "training/views/skippable.h"

namespace Ikusei {

static const KnownComponent<TouchManager> knownTouchManager;
// Outlives accounts: touches.
static int touches = 0, playersTouches = 0;

void TouchManager::OnClickScreenPre() {
  OnClickScreen();
  ++playersTouches;
  NoteReadingTap();
}

void TouchManager::OnClickScreen() { ++touches; }
TouchWatch TouchManager::TouchEvent() { return TouchWatch(touches); }
TouchWatch TouchManager::PureTouchEvent() { return TouchWatch(playersTouches); }

Task<> TouchManager::WaitUserTouch() {
  co_await Until([touched = TouchEvent()] { return bool(touched); });
}

// The current frame counts already: with 0.02 s frames and a waitTime of 0.05, elapsed runs 0.02,
// 0.04, 0.06, which makes two waits. A waitTime of 0 returns at once.
Task<> TouchManager::WaitTimeOrTouch(double waitTime) {
  const TouchWatch touched = TouchEvent();
  for (double elapsed = Time::Delta(); elapsed < waitTime && !touched; elapsed += Time::Delta()) co_await NextFrame();
}

void TouchManager::Describe(Description& d) { d.Members<&TouchManager::OnClickScreenPre>(); }

Task<bool> Skippable::Race(Task<> animation, std::shared_ptr<State> state) {
  std::vector<Task<>> race;
  race.push_back(std::move(animation));
  race.push_back(WaitForSkip(state));
  // 1 is the position of WaitForSkip in the vector, so the order of the two push_backs matters.
  co_return co_await Any(std::move(race)) == 1;
}

Task<> Skippable::WaitForSkip(std::shared_ptr<State> state) {
  // Until EnableSkip replaces it, touched is a default TouchWatch and stays false, while Skip
  // works from the start.
  co_await Until([&state] { return state->isSkipped || state->touched; });
}

}  // namespace Ikusei
