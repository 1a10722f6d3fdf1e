// HomeGameWindow: the base of the windows that menus open. Make one from its template and call SetUp.
#pragma once

#include "engine/component.h"

class Z8Window;

class HomeGameWindow : public Component {
 public:
  void SetUp(std::function<void()> callback);  // fills and opens it; the callback runs when it begins to close
  void Init(std::function<void()> callback);   // fills it only
  void Close();

  static void Describe(Description& d);

 protected:
  virtual void Init() {}
  virtual void InnerClose();  // closes the window; its object goes half a second later

  Ref<Z8Window> this_win;
  std::function<void()> callback;
};
