// ChoiceMass: a picture to drag. What moves is a copy, which stays in the DropMass that it is dropped on.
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
  Ref<DropMass> slot;  // below the finger
};

// A place for one of them.
class DropMass : public Component {
 public:
  void SetChoiceMass(Object& choiceMass);  // the one that was there goes

 private:
  Ref<Object> currentChoiceMass;
};
