// Offstage: keeps its object far from the screen, at scale 1, and 500 units from every other such object, whatever its
// parent does. For an object that holds a camera with a texture and the visuals that it films: a camera shows every
// visual in its view, so others must stay out of it. Placed below World::Overlay, such a camera films the visuals of
// the overlay instead of the scene's.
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
