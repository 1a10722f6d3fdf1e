// ChoiceMass: a picture to drag. The drag moves a copy, which stays in the DropMass where it is dropped.
#pragma once

#include "engine/object.h"

class Canvas;
class DropMass;
class Image;

class ChoiceMass : public Component {
 public:
  void OnStart() override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

 private:
  Ref<Canvas> canvas;
  Colour originalColor;
  Ref<Object> duplicate;
  Ref<DropMass> slot;  // the place over which the finger is
};

// A place for one ChoiceMass.
class DropMass : public Component {
 public:
  void SetChoiceMass(Object& choiceMass);  // replaces the former one

 private:
  Ref<Object> currentChoiceMass;
};
