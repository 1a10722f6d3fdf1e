/*
 * Sets the rotation of objects about the z axis from the clock, not by adding up steps, so uneven
 * frame times cause no drift.
 */
#include "caulis/top/turning_decorations.h"

#include <cmath>

#include "engine/object.h"
#include "engine/time.h"

namespace CaulisEvent {

static const KnownComponent<TurningDecorations> knownTurningDecorations;

void TurningDecorations::OnUpdate() {
  // Each object needs a speed at its own index. At 30 degrees per second, 13 seconds give 390,
  // which fmod wraps to 30.
  for (size_t i = 0; i < rotateObjects.size(); ++i)
    rotateObjects[i]->SetLocalRotation({0, 0, float(std::fmod(Time::Now() * rotateSpeeds[i], 360))});
}

void TurningDecorations::Describe(Description& d) {
  using T = TurningDecorations;
  d.Members<&T::rotateObjects, &T::rotateSpeeds>();
}

}  // namespace CaulisEvent
