// ParticleFader: fades the particles on its object, by telling their material the time since the start.
#pragma once

#include "engine/component.h"

class Visual;

class ParticleFader : public Component {
 public:
  void ResetStartTime();          // begins the fade anew
  void Reset() { reset = true; }  // begins the fade anew when the component is next enabled

  void OnCreate() override { ResetStartTime(); }
  void OnEnable() override;
  void OnUpdate() override;

 private:
  Ref<Visual> visual;
  bool reset = false;
};
