/*
 * Moves the clocks on once per frame and lets the rest of the program read them in seconds through
 * the current world.
 */
#include "engine/time.h"

#include "engine/standstill.h"
#include "engine/world.h"

void Clock::Advance(double seconds) {
  ++frame;
  unscaledDelta = ToNanoseconds(seconds);
  // A standstill stops game time, and with it the physics steps; the unscaled and real clocks run
  // on.
  const float speed = Standstill::Any() ? 0 : scale;
  delta = speed == 1 ? unscaledDelta : ToNanoseconds(seconds * speed);
  now += delta;
  unscaledNow += unscaledDelta;
  real += unscaledDelta;
}

// Call it until it returns false. If game time is 50 ms ahead, it grants two steps of 20 ms and
// leaves 10 ms for later frames.
bool Clock::TakePhysicsStep() {
  if (physicsTime_ + physicsStep > now) return false;
  physicsTime_ += physicsStep;
  return true;
}

namespace Time {

static Clock& TheClock() { return World::Current().clock; }

float Delta() { return float(TheClock().delta * 1e-9); }
float UnscaledDelta() { return float(TheClock().unscaledDelta * 1e-9); }
double Now() { return TheClock().now * 1e-9; }
double UnscaledNow() { return TheClock().unscaledNow * 1e-9; }
double Real() { return TheClock().real * 1e-9; }
int64_t Frame() { return TheClock().frame; }
float Scale() { return TheClock().scale; }
void SetScale(float scale) { TheClock().scale = std::max(scale, 0.f); }

}  // namespace Time
