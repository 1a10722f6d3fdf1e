// Pressable: what buttons and slide areas have in common. They shrink while they are held, and spring back.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"
#include "util/common_se.h"

class Image;

class Pressable : public Component {
 public:
  enum class BUTTON_TYPE { P, N };  // P shrinks while it is held, N keeps its size

  Image* TargetImage() const;  // null without a picture
  static void Describe(Description& d);

 protected:
  bool TakesPress() const;  // whether no other button is held, and all canvas groups above allow taps
  Tween Shrink() { return ScaleBy(-_scaleWidth); }
  Tween SpringBack() { return ScaleBy(_scaleWidth); }
  void FinishScaling() { scaling.Complete(); }

  bool _isPressed = false;

 private:
  Tween ScaleBy(float change);

  BUTTON_TYPE _type = BUTTON_TYPE::P;
  float _scaleWidth = 0.05f;  // how much the scale shrinks while held
  Tween scaling;
};

std::span<const EnumName<Pressable::BUTTON_TYPE>> NamesOf(Pressable::BUTTON_TYPE);
