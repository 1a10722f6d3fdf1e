#pragma once

#include "engine/ref.h"

class Object;
class Selectable;

// The keyboard's inside.
class Keys {
 public:
  void Step();                     // delivers the keys that have come since the last frame
  void SelectAt(Object* touched);  // the selectable control there, if any

  Ref<Selectable> selected;
  bool backWentDown = false, backWaits = false;
  std::vector<std::function<void(Selectable&)>> waiting;
};
