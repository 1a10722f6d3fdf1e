// dedo::DedoIdHandOverWebView: the page of the maker's account service on which a player hands an account over to this
// device. It needs a browser that shares its sign-in with the game; computers have none, and a dialog says so.
#pragma once

#include "engine/component.h"

class Z8Window;

namespace dedo {

class DedoIdHandOverWebView : public Component {
 public:
  void Open(Callback<> notSuppportCallback);

  std::function<void(Z8Window& successWin)> OnSuccessProcess;  // the account is here; opens the window that says so

  static void Describe(Description&) {}
};

}  // namespace dedo
