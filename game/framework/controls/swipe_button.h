// SwipeButton: fires when a finger lands on it or slides onto it. One stroke can fire many.
#pragma once

#include "engine/component.h"
#include "engine/event.h"

class SwipeButton : public Component {
 public:
  Event<> OnSwipe;

  void OnPointerEnter(PointerEvent&) override { OnSwipe.Raise(); }  // a finger that lands enters, too
  static void Describe(Description& d);
};
