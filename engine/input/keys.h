#pragma once

#include "engine/ref.h"

class Object;
class Selectable;

// The engine's side of the keyboard.
class Keys {
 public:
  void SelectAt(Object* touched);                                // selects the touched control, if it is selectable
  void Tell(const std::function<void(Selectable&)>& key) const;  // calls `key` with the selected control, if any
  void GoBack(double pressTime);  // takes a press of the back key; pressTime: in unscaled time

  Ref<Selectable> selected;
  bool backWentDown = false;  // whether the back key was pressed in this frame
  double lastBack = -1;       // the unscaled time at which a press of the back key was last taken
};
