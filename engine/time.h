// The clocks. All are exact: time passes in whole nanoseconds, so ten steps of 0.1 s reach a wait of 1 s.
#pragma once

namespace Time {

float Delta();          // length of this frame in game time
float UnscaledDelta();  // length of this frame at normal speed, whatever the game's speed is
double Now();           // game time since the start: it follows the scale
double UnscaledNow();
double Real();    // since the start, time in the background included
int64_t Frame();  // the number of the current frame

float Scale();
void SetScale(float scale);  // 0 stands still; negative values count as 0

}  // namespace Time

// A point or length of time in whole nanoseconds.
using Nanoseconds = int64_t;
constexpr Nanoseconds ToNanoseconds(double seconds) { return Nanoseconds(seconds * 1e9 + (seconds < 0 ? -0.5 : 0.5)); }

// In seconds: an end counts as reached this much earlier. So 30 frames of 1/30 s are a second, and 0.3f is three frames
// of 0.1 s.
constexpr double timeSlack = 1e-6;

// The clock's inside, for the engine and for tests.
class Clock {
 public:
  void Advance(double seconds);  // begins a frame
  bool TakePhysicsStep();        // true as often as whole physics steps have passed
  void PassUnseen(double seconds) { real += ToNanoseconds(seconds); }  // the app was in the background

  Nanoseconds now = 0, unscaledNow = 0, real = 0, delta = 0, unscaledDelta = 0;
  int64_t frame = 0;
  float scale = 1;
  bool followsRealTime = false;  // otherwise it is stepped by hand, and a frame may wait for other threads

 private:
  static constexpr Nanoseconds physicsStep = 20'000'000;
  Nanoseconds physicsTime_ = 0;  // the time up to which physics steps were made
};
