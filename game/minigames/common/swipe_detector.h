// SwipeDetector: an area that recognises swipes to the left and to the right. They count when the finger lifts.
#pragma once

#include "engine/component.h"
#include "engine/event.h"

class SwipeDetector : public Component {
 public:
  Event<> swipedLeft, swipedRight;

  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent&) override;
  static void Describe(Description& d);

 private:
  float way = 0;  // the distance to the right, in canvas units
};
