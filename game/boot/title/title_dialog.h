// TitleDialog: the base class of the title menu's dialogs. A dialog shows one window at a time, above the menu's
// curtain.
#pragma once

#include "engine/component.h"

class Z8Window;

class TitleDialog : public Component {
 protected:
  void Begin(std::function<void()> closeAction) { OnClose = std::move(closeAction); }
  void Show(Z8Window& window, std::function<void()> curtainTapAction);  // replaces the window that is shown
  void Finish();                                                        // closes the window, then calls OnClose

 private:
  void SetCurtainTapAction(std::function<void()> action);

  Ref<Z8Window> shown;
  std::function<void()> OnClose;
};
