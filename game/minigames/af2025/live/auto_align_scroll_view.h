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

  // Returns where a list that has been scrolled to x should stop. Positions go from 0, the start, to -hidden, the end.
  static float Nearest(float x, float elementWidth, float hidden);

 private:
  float elementWidth = 100;
  bool isLoose = false;  // released, but still moving
};

}  // namespace AF2025
