/*
 * Opens and closes a menu's window, if it has one. SetUp stores the callback, fills the window
 * through the virtual Init() and opens it; Close runs the callback before InnerClose.
 */
#include "framework/home_game_window.h"

#include "engine/description.h"
#include "engine/object.h"
#include "framework/z8_window.h"

constexpr double secondsToVanish = 0.5;

void HomeGameWindow::SetUp(std::function<void()> callback) {
  Init(std::move(callback));
  if (this_win) this_win->Open();
}

void HomeGameWindow::Init(std::function<void()> callback) {
  this->callback = std::move(callback);
  // The callback is already stored here, so an override can use it.
  Init();
}

void HomeGameWindow::Close() {
  if (callback) callback();
  InnerClose();
}

void HomeGameWindow::InnerClose() {
  if (this_win) this_win->Close();
  Destroy(object, secondsToVanish);
}

void HomeGameWindow::Describe(Description& d) {
  d.OptionalField("this_win", &HomeGameWindow::this_win);
  d.Operation("Close", &HomeGameWindow::Close);
}
