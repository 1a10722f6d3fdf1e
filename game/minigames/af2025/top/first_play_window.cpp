/*
 * Opens a window whose Ok handler runs the given callback before closing and destroying
 * everything, so the callback must not be empty.
 */
#include "minigames/af2025/top/first_play_window.h"

#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"

namespace AF2025 {

void FirstPlayWindow::Init(std::function<void()> onClickOkButton) {
  onOk = std::move(onClickOkButton);
  window->Open();
}

void FirstPlayWindow::Ok() {
  onOk();
  CloseAndDestroy(*window, object);
}

void FirstPlayWindow::Describe(Description& d) { d.Members<&FirstPlayWindow::window, &FirstPlayWindow::Ok>(); }

}  // namespace AF2025
