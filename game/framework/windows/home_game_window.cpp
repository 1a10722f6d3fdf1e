/*
 * Runs a menu's window from filling to removal. SetUp stores the callback, lets the derived class
 * fill the window in its own Init, and opens it. Close runs the callback first, then closes the
 * window and has the object destroyed half a second later, even without a this_win.
 */
#include "framework/windows/home_game_window.h"

#include "engine/description.h"
#include "engine/object.h"
#include "engine/widgets/canvas_group.h"
#include "framework/windows/z8_window.h"

constexpr double secondsToVanish = 0.5;

void HomeGameWindow::SetUp(Callback<> callback) {
  Init(std::move(callback));
  if (this_win) this_win->Open();
}

void HomeGameWindow::Init(Callback<> callback) {
  this->callback = std::move(callback);
  isClosing = false;
  Init();
}

void HomeGameWindow::Close() {
  if (std::exchange(isClosing, true)) return;
  callback();
  InnerClose();
  if (this_win) this_win->WindowCanvasGroup().SetInteractable(false);  // it still blocks taps while it fades
}

void HomeGameWindow::InnerClose() {
  if (this_win) this_win->Close();
  Destroy(object, secondsToVanish);
}

void HomeGameWindow::Describe(Description& d) {
  d.OptionalMembers<&HomeGameWindow::this_win>();
  d.Members<&HomeGameWindow::Close>();
}
