// AlternatingMarks: marks that share a corner. Its object's children are the marks; when several apply, they take
// turns.
#pragma once

#include "engine/component.h"

class CanvasGroup;

class AlternatingMarks : public Component {
 public:
  // One flag for each child. The same flags again don't restart the rhythm.
  void Show(std::initializer_list<bool> applies);
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  float holdSeconds = 1;
  std::vector<Ref<CanvasGroup>> shown;
  std::optional<uint32_t> shownBits;
  double elapsed = 0;
};
