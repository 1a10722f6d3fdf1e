// WarningUserWindow: shown right after the log-in to a player whose account will soon be suspended.
#pragma once

#include "engine/component.h"

class Text;
class Z8Window;

class WarningUserWindow : public Component {
 public:
  // Opens the window and returns true for such a player; closing it then continues the log-in.
  bool CheckWarningUserCode();
  void Open(const std::string& title, const std::string& description);

  // isBackground: the player has tapped the cross or outside the window, and stays on the title.
  void OnCloseButton(bool isBackground);
  void OnClickInquiryButton();

  static void Describe(Description& d);

 private:
  static bool IsGoTitle();  // whether the tutorial, an April game or an anniversary comes before Home

  Ref<Z8Window> z8Window;
  Ref<Text> titleText, descriptionText;
};
