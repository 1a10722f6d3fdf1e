// AutoAlignScrollView: a horizontal list that stops with a whole element at its left edge, or at the end of the list.
#pragma once

#include "engine/widgets/scroll_view.h"

namespace AF2025 {

class AutoAlignScrollView : public ScrollView {
 public:
  void OnLateUpdate() override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  static void Describe(Description& d);

  // Returns the position at which a content at x should stop. `hidden`: how much of its width is outside the view.
  static float Nearest(float x, float elementWidth, float hidden);

 private:
  float elementWidth = 100;
  bool isLoose = false;  // released, but still moving
};

}  // namespace AF2025
