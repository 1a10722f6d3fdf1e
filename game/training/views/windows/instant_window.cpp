/*
 * Runs the window as one coroutine: a stored press ends the first wait, and the object becoming
 * inactive ends the second, before it is destroyed.
 */
#include "training/views/windows/instant_window.h"

#include "framework/windows/z8_window.h"

namespace Ikusei {

Task<InstantWindow::ButtonType> InstantWindow::OpenAsync() {
  window->Open();
  co_await Until([this] { return pressed != ButtonType::Null; });
  window->Close();
  co_await Until([this] { return !object.IsActiveSelf(); });
  Destroy(object);
  co_return pressed;
}

void InstantWindow::Describe(Description& d) { d.Members<&InstantWindow::window, &InstantWindow::Press>(); }

}  // namespace Ikusei
