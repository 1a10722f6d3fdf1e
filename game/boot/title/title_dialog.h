// TitleDialog: the base of what the title's menu opens: one window after another, over the menu's curtain.
#pragma once

#include "engine/component.h"

class Z8Window;

class TitleDialog : public Component {
 protected:
  void Begin(std::function<void()> closeAction) { OnClose = std::move(closeAction); }
  void Show(Z8Window& window, std::function<void()> curtainTapAction);  // takes the place of the one before
  void Finish();

 private:
  void SetCurtainTapAction(std::function<void()> action);

  Ref<Z8Window> shown;
  std::function<void()> OnClose;
};
