// Windows that are destroyed when they have closed.
#pragma once

#include "engine/component.h"

class Z8Window;

// Closes a window, then calls `then` and destroys `whole`, the object that contains the window. Its buttons take no
// taps meanwhile.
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
