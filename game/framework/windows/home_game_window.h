// HomeGameWindow: the base of the windows that menus open. Instantiate one and call SetUp.
#pragma once

#include "engine/component.h"

class Z8Window;

class HomeGameWindow : public Component {
 public:
  void SetUp(Callback<> callback);  // fills and opens it; the callback runs when it begins to close
  void Init(Callback<> callback);   // fills it only
  void Close();                     // a second call does nothing

  static void Describe(Description& d);

 protected:
  virtual void Init() {}
  virtual void InnerClose();  // closes the window; its object goes half a second later

  Ref<Z8Window> this_win;
  Callback<> callback;

 private:
  bool isClosing = false;
};
