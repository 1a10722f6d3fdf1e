// TouchScreen: takes the player's next touch, wherever it is. It is there only while somebody waits for it.
#pragma once

#include "engine/answer.h"
#include "engine/component.h"

namespace DuoDialogue {

class TouchScreen : public Component {
 public:
  // False: nobody has touched it so long. It goes on inside the touch, as the finger comes down: what moves still
  // stands where the player saw it.
  Task<bool> AwaitTouch(std::optional<double> seconds = {});

  void Touch();  // also by the back key, unless a button answers that
  void OnPointerDown(PointerEvent&) override { Touch(); }
  static void Describe(Description& d);

 private:
  Signal ended;
  bool isTouched = false;
};

}  // namespace DuoDialogue
