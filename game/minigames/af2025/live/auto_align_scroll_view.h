// AutoAlignScrollView: a row that comes to rest with a whole element at its left edge, or at its end.
#pragma once

#include "engine/widgets/scroll_view.h"

namespace AF2025 {

class AutoAlignScrollView : public ScrollView {
 public:
  void OnLateUpdate() override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  static void Describe(Description& d);

  // Where a content that lies at x belongs, if `hidden` of its width can't be seen.
  static float Nearest(float x, float elementWidth, float hidden);

 private:
  float elementWidth = 100;
  bool isLoose = false;  // it was let go, and hasn't come to rest
};

}  // namespace AF2025
