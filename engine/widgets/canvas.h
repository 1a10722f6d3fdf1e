// Canvas: the area that widgets lie on. It covers the screen: it is 720 x 1280 units large, and more where the screen
// is longer than that. A canvas below another one keeps its rectangle; it is there for its draw order, or to refuse
// taps.
#pragma once

#include "engine/draw/sorted.h"

class Canvas : public Sorted {
 public:
  Canvas& Root();  // returns the topmost canvas at or above this one

  bool OverridesOrder() const { return overridesOrder_; }
  void SetOverridesOrder(bool overrides);  // off: it is drawn where it stands in the tree, as with order 0 on "Default"

  bool TakesTaps() const { return takesTaps_; }
  void SetTakesTaps(bool takes) { takesTaps_ = takes; }  // off: its widgets take no taps

  void OnCreate() override;
  void OnArrange(DrawOrder& order) override;
  static void Describe(Description& d);

 private:
  void CoverScreen();

  bool overridesOrder_ = true, takesTaps_ = true;
};
