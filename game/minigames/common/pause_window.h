// PauseWindow: what a mini game offers while it stands still: back to the title, or on with it.
#pragma once

#include "engine/component.h"

class Z8Button;

class PauseWindow : public Component {
 public:
  // Either action may be empty; the window goes in any case.
  void Init(std::function<void()> goTitleAction, std::function<void()> RestartAction);

  static void Describe(Description& d);

 private:
  void Bind(Z8Button& button, std::function<void()> action);

  Ref<Z8Button> goTitleButton, RestartButton;
};
