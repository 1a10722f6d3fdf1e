/*
 * Copies the seed that MainPar is using when this component is created; without MainPar or own
 * particles, nothing changes.
 */
#include "framework/effects/particle_seed_setter.h"

#include "engine/description.h"
#include "engine/particles/particles.h"

static const KnownComponent<ParticleSeedSetter> knownParticleSeedSetter;

void ParticleSeedSetter::OnCreate() {
  auto* const own = object.Get<Particles>();
  if (!own || !MainPar) return;
  own->seed = MainPar->SeedInUse();
  // Particles that already play began with another seed, so they start over.
  if (!own->IsPlaying()) return;
  own->Clear();
  own->Play();
}

void ParticleSeedSetter::Describe(Description& d) { d.OptionalMembers<&ParticleSeedSetter::MainPar>(); }
