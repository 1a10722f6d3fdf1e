// PassingWindow: the base of a window that is destroyed when it has closed. Its template's root says "popup -> window".
#pragma once

#include "engine/component.h"

class Z8Window;

class PassingWindow : public Component {
 public:
  void Close();  // a second call does nothing
  static void Describe(Description& d);

 protected:
  virtual void OnClosing() {}  // as it begins to close
  virtual void OnClosed() {}
  bool IsClosing() const { return isClosing; }

  Ref<Z8Window> window;

 private:
  bool isClosing = false;
};
