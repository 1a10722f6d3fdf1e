// InstantWindow: a window that is used once. It opens, waits for one of its buttons, and destroys itself. The buttons
// in its template say "!click=Press(0)" for back, or "Press(1)" for forward.
#pragma once

#include "engine/component.h"

class Z8Window;

namespace Ikusei {

class InstantWindow : public Component {
 public:
  enum class ButtonType : int32_t { Null = -1, Back, Forward };
  Task<ButtonType> OpenAsync();  // ends when the window has closed. The object exists until the end of that frame
  static void Describe(Description& d);

 private:
  void Press(int type) { pressed = ButtonType(type); }

  Ref<Z8Window> window;
  ButtonType pressed = ButtonType::Null;
};

}  // namespace Ikusei
