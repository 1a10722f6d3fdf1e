// ParticleSeedSetter: lets the particles on its object fly as those of another effect do.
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
