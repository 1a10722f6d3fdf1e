#pragma once

#include "engine/component.h"
#include "engine/event.h"

// A handle on a track, for a number between two limits.
class Slider : public Component {
 public:
  Ref<Object> handle;    // its parent's area is the track
  Ref<Object> fill;      // reaches from the beginning of its parent's area up to the value
  Event<float> changed;  // by the player or by code

  float Value() const;
  void SetValue(float value);
  void SetQuietly(float value);  // raises no event

  float Min() const { return min_; }
  void SetMin(float min) { Change(min_, min); }
  float Max() const { return max_; }
  void SetMax(float max) { Change(max_, max); }
  bool IsWhole() const { return isWhole_; }
  void SetWhole(bool whole) { Change(isWhole_, whole); }  // whole numbers only
  bool IsVertical() const { return isVertical_; }
  void SetVertical(bool vertical) { Change(isVertical_, vertical); }  // upwards instead of to the right

  void OnStart() override { PlaceParts(); }
  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  static void Describe(Description& d);

 protected:
  float handleLength_ = 0;  // the handle's length as a share of the track; 0: the handle keeps its size
  void PlaceParts();

 private:
  template <class V>
  void Change(V& value, V to) {
    value = to;
    PlaceParts();
  }
  float Share() const;  // 0 to 1
  float ShareAt(const PointerEvent& event) const;

  // wanted_ is the value before it is limited, so that the limits can be set after the value.
  float wanted_ = 0, min_ = 0, max_ = 1;
  bool isWhole_ = false, isVertical_ = false;
  float grabbedAt_ = 0;  // where on the handle the finger is
};

// A slider from 0 to 1, 1 being the top. Its handle's share of the bar is the share of the content that is seen; while
// all of the content is seen, the bar is hidden.
class ScrollBar : public Slider {
 public:
  ScrollBar() { SetVertical(true); }
  void SetLength(float share);
};
