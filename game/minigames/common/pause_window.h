// PauseWindow: the window of a paused minigame, with buttons that return to the title or continue the game.
#pragma once

#include "engine/component.h"

class Z8Button;

class PauseWindow : public Component {
 public:
  // Either action may be empty; its button then only closes the window.
  void Init(std::function<void()> goTitleAction, std::function<void()> RestartAction);

  static void Describe(Description& d);

 private:
  void Bind(Z8Button& button, std::function<void()> action);

  Ref<Z8Button> goTitleButton, RestartButton;
};
