#pragma once

#include "engine/ref.h"

class Object;
class Selectable;

// The keyboard's inside.
class Keys {
 public:
  void SelectAt(Object* touched);  // the selectable control there, if any
  void Tell(const std::function<void(Selectable&)>& key) const;
  void GoBack();

  Ref<Selectable> selected;
  bool backWentDown = false;  // in this frame
};
