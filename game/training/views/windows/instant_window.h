// InstantWindow: a window for one use. It opens, waits for one of its buttons, and destroys itself. In its template the
// buttons say "!click=Press(0)" for back, or "Press(1)" for forward.
#pragma once

#include "engine/component.h"

class Z8Window;

namespace Ikusei {

class InstantWindow : public Component {
 public:
  enum class ButtonType : int32_t { Null = -1, Back, Forward };
  Task<ButtonType> OpenAsync();  // ends when it has closed; it is there until the end of that frame
  static void Describe(Description& d);

 private:
  void Press(int type) { pressed = ButtonType(type); }

  Ref<Z8Window> window;
  ButtonType pressed = ButtonType::Null;
};

}  // namespace Ikusei
