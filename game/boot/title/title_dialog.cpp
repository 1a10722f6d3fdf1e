/*
 * Swaps a dialog's windows and keeps the curtain's tap action, which the menu holds, in step with
 * the window shown.
 */
#include "boot/title/title_dialog.h"

#include "boot/title/title_menu_manager.h"
#include "framework/windows/z8_window.h"

void TitleDialog::SetCurtainTapAction(std::function<void()> action) {
  object.GetInParents<TitleMenuManager>()->SetcurtainTapAction(std::move(action));
}

void TitleDialog::Show(Z8Window& window, std::function<void()> curtainTapAction) {
  if (shown) shown->Close();
  shown = window;
  window.Open();
  SetCurtainTapAction(std::move(curtainTapAction));
}

void TitleDialog::Finish() {
  // After a first call `shown` is null, so a second one doesn't pass OnClose on again.
  if (!shown) return;
  SetCurtainTapAction({});
  std::exchange(shown, nullptr)->Close(OnClose);
}
