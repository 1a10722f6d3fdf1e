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

  void OnCloseButton(bool isBackground);  // isBackground: the player stays on the title
  void OnClickInquiryButton();

  static void Describe(Description& d);

 private:
  static bool IsGoTitle();

  Ref<Z8Window> z8Window;
  Ref<Text> titleText, descriptionText;
};
