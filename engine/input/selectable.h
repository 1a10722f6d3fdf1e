// Selectable: a control that stays chosen after it was touched, such as a field that takes text. There is one at a
// time; touching anything else, or hiding it, ends that.
#pragma once

#include "engine/component.h"
#include "engine/input/keyboard.h"

class Selectable : public Component {
 public:
  void Select();
  void Deselect();
  bool IsSelected() const;

  virtual void OnSelect() {}
  virtual void OnDeselect() {}

  // From the keyboard, while it is selected.
  virtual void OnText(std::string_view) {}
  virtual void OnComposition(std::string_view) {}
  virtual void OnKey(Key) {}

  void OnDisable() override { Deselect(); }  // an override must call this
};
