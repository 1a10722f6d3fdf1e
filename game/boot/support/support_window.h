// SupportWindow: the window at Home that leads to the terms, the privacy policy and the contact menu.
#pragma once

#include "framework/windows/home_game_window.h"

class SupportWindow : public HomeGameWindow {
 public:
  void OpenKiyakuWindow();
  void OpenPrivacyPolicyWindow();
  void OpenOtoiawaseWindow();

  static void Describe(Description& d);

 private:
  void OpenPage(std::string_view title);
  Callback<> Return();  // opens this window again; for the window that replaces it to call when it closes
};
