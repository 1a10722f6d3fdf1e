/*
 * Closes a window and then destroys the object around it. OnClosing runs at once, OnClosed when
 * the window has closed but before the object is destroyed, so it can still use its members.
 */
#include "framework/windows/passing_window.h"

#include "engine/description.h"
#include "framework/windows/z8_window.h"

void PassingWindow::Close() {
  if (std::exchange(isClosing, true)) return;
  OnClosing();
  CloseAndDestroy(*window, object, [this] { OnClosed(); });
}

void CloseAndDestroy(Z8Window& window, Object& whole, std::function<void()> then) {
  window.Close([whole = &whole, then = std::move(then)] {
    if (then) then();
    Destroy(*whole);
  });
  window.WindowCanvasGroup().SetInteractable(false);
}

void PassingWindow::Describe(Description& d) {
  d.Members<&PassingWindow::window>();
  d.OptionalMembers<&PassingWindow::Close>();
}
