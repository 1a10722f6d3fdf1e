// Offstage: keeps its object far from the screen, at scale 1, and 500 units from every other such object, whatever its
// parent does. For a camera that films into a texture, with what it films: cameras see all that lies before them.
// Below the overlay such a camera films the overlay.
#pragma once

#include "engine/component.h"

class Offstage : public Component {
 public:
  Offstage();
  ~Offstage() override;

  void OnEnable() override { OnPose(); }
  void OnPose() override;

 private:
  int slot_ = 0;
};
