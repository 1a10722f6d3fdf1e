// TouchScreen: waits for the player's next touch anywhere on the screen. It is active only while something awaits it.
#pragma once

#include "engine/answer.h"
#include "engine/component.h"

namespace DuoDialogue {

class TouchScreen : public Component {
 public:
  // Returns false if nobody touches the screen for `seconds`. Continues directly within the touch event, so moving
  // things are still where the player has seen them.
  Task<bool> AwaitTouch(std::optional<double> seconds = {});

  void Touch();  // the back key calls it, too, unless a button handles that key
  void OnPointerDown(PointerEvent&) override { Touch(); }
  static void Describe(Description& d);

 private:
  Signal ended;
  bool isTouched = false;
};

}  // namespace DuoDialogue
