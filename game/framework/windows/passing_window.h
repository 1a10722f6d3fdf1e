// Windows that are destroyed when they have closed.
#pragma once

#include "engine/component.h"

class Z8Window;

// Closes a window for good, with all that it belongs to. Its buttons are dead meanwhile. `then` runs before the end.
void CloseAndDestroy(Z8Window& window, Object& whole, std::function<void()> then = {});

// The base of such a window. Its template's root says "popup -> window".
class PassingWindow : public Component {
 public:
  void Close();  // a second call does nothing
  static void Describe(Description& d);

 protected:
  virtual void OnClosing() {}  // called as the window begins to close
  virtual void OnClosed() {}
  bool IsClosing() const { return isClosing; }

  Ref<Z8Window> window;

 private:
  bool isClosing = false;
};
