// SwipeDetector: an area on which a drag to the side pages. It counts when the finger lets go.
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
  float way = 0;  // in canvas units, to the right
};
