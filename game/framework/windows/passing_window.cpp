#include "framework/windows/passing_window.h"

#include "engine/description.h"
#include "framework/windows/z8_window.h"

void PassingWindow::Close() {
  if (std::exchange(isClosing, true)) return;
  OnClosing();
  window->Close([this] {
    OnClosed();
    Destroy(object);
  });
}

void PassingWindow::Describe(Description& d) {
  d.Members<&PassingWindow::window>();
  d.OptionalMembers<&PassingWindow::Close>();
}
