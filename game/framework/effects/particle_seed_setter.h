// ParticleSeedSetter: gives the particles on its object another effect's random seed, so that both fly alike.
#pragma once

#include "engine/component.h"

class Particles;

class ParticleSeedSetter : public Component {
 public:
  void OnCreate() override;
  static void Describe(Description& d);

 private:
  Ref<Particles> MainPar;
};
