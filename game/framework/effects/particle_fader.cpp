/*
 * Writes the clock into the material of the object's Visual: the start once per fade, the current
 * time on each update.
 */
#include "framework/effects/particle_fader.h"

#include "engine/draw/material.h"
#include "engine/draw/visual.h"
#include "engine/time.h"

static const KnownComponent<ParticleFader> knownParticleFader;

constexpr std::string_view start_time = "_StartTime", game_time = "_GameTime";

void ParticleFader::ResetStartTime() {
  reset = false;
  visual = object.Get<Visual>();
  if (visual) visual->OwnMaterial().Set(start_time, float(Time::Now()));
  // Sends the current time at once, so a new start isn't paired with an older time.
  OnUpdate();
}

void ParticleFader::OnEnable() {
  if (reset) ResetStartTime();
}

void ParticleFader::OnUpdate() {
  if (visual) visual->OwnMaterial().Set(game_time, float(Time::Now()));
}
