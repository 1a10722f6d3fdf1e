// AlternatingMarks: marks that share a corner. Its object's children are the marks; when several apply, they take
// turns.
#pragma once

#include "engine/component.h"

class CanvasGroup;

class AlternatingMarks : public Component {
 public:
  // Takes one flag for each child: whether to show it. Calling it again with the same flags doesn't restart the cycle.
  void Show(std::initializer_list<bool> applies);
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  float holdSeconds = 1;
  std::vector<Ref<CanvasGroup>> shown;
  std::optional<uint32_t> shownBits;
  double elapsed = 0;
};
