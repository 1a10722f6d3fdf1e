// SideSwipe: an area on which a drag to the side counts as soon as it begins.
#pragma once

#include "engine/component.h"
#include "engine/event.h"

class SideSwipe : public Component {
 public:
  Event<int> swiped;  // 1: to the right, -1: to the left

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent&) override {}  // makes it the handler of drags
  static void Describe(Description& d);
};
