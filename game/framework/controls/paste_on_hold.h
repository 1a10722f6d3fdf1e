// PasteOnHold: a finger that rests on a text field brings up a button that pastes into it. Keyboards have Ctrl+V.
#pragma once

#include "engine/component.h"

class PasteOnHold : public Component {
 public:
  void OnPointerDown(PointerEvent&) override { holding = StartTask(OfferAfterHold()); }
  void OnPointerUp(PointerEvent&) override { holding.Stop(); }
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  Task<> OfferAfterHold();
  Task<> HideWithKeyboard();
  void PasteText();

  Ref<Object> menu;
  Work holding;
};
