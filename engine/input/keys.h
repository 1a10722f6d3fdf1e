#pragma once

#include "engine/ref.h"

class Object;
class Selectable;

// The engine's side of the keyboard.
class Keys {
 public:
  void SelectAt(Object* touched);  // selects the touched control, if it is selectable
  void Tell(const std::function<void(Selectable&)>& key) const;
  void GoBack(double pressTime);

  Ref<Selectable> selected;
  bool backWentDown = false;  // in this frame
  double lastBack = -1;       // when the back key was last pressed
};
