/*
 * Registers the model's parameter, sway and spring components and simulates the spring.
 * Spring::Trail keeps its position and speed between calls, so it has to run once for each frame's
 * time.
 */
#include "engine/figures/model_parameter.h"

#include "engine/description.h"

static const KnownComponent<ModelParameter> parameter;
static const KnownComponent<Sway> sway;
static const KnownComponent<Spring> spring;

const std::string& ModelParameter::Name() const { return object.Name(); }

void ModelParameter::Describe(Description& d) {
  using T = ModelParameter;
  d.Members<&T::min, &T::max, &T::value>();
}

void Sway::Describe(Description& d) { d.Members<&Sway::amount, &Sway::phase>(); }

float Spring::Trail(float leader, float seconds) {
  // After enabling, the spring starts at rest on its leader, so the first lag is 0 and nothing
  // jerks.
  if (!position_) {
    position_ = leader;
    speed_ = 0;
  }
  // Short steps keep it stable after a long frame.
  constexpr float longestStep = 1.f / 120;
  const float pace = 2 * std::numbers::pi_v<float> * frequency;
  // At most one second is simulated, which bounds the work after a long pause to about 120 steps.
  for (float left = std::min(seconds, 1.f); left > 0; left -= longestStep) {
    const float step = std::min(left, longestStep);
    // The new speed moves the position in the same step, which keeps the swing from gaining
    // energy.
    speed_ += (pace * pace * (leader - *position_) - 2 * damping * pace * speed_) * step;
    *position_ += speed_ * step;
  }
  return *position_ - leader;
}

void Spring::Describe(Description& d) {
  using T = Spring;
  d.Members<&T::from, &T::weight, &T::frequency, &T::damping>();
}
