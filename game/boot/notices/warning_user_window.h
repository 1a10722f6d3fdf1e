// WarningUserWindow: warns, right after the log-in, a player whose account is about to be closed.
#pragma once

#include "engine/component.h"

class Text;
class Z8Window;

class WarningUserWindow : public Component {
 public:
  bool CheckWarningUserCode();  // true: it is such a player, and the log-in goes on from this window
  void Open(const std::string& title, const std::string& description);

  void OnCloseButton(bool isBackground);  // true: the player stays on the title
  void OnClickInquiryButton();

  static void Describe(Description& d);

 private:
  static bool IsGoTitle();

  Ref<Z8Window> z8Window;
  Ref<Text> titleText, descriptionText;
};
