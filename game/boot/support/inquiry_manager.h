// InquiryManager: the contact menu, with frequent questions, the maker's contact forms, and e-mail.
#pragma once

#include "framework/windows/z8_window.h"

class InquiryManager : public Component {
 public:
  // The contact forms are created under inquiryWindowParent, because this menu closes when the player chooses one.
  void Open(std::function<void()> closeAction, Object& inquiryWindowParent);

  void OpenWin() { win->Open(); }
  void OnClickCloseButton();
  void OnClickShitsumonButton();
  void OnClickMailButton(int number);  // an InquiryWindow::Form
  void LaunchMailApp(const std::string& address);

  static void Describe(Description& d);

 private:
  Ref<Z8Window> win;
  Ref<Object> inquiryWindowParent;
  std::function<void()> OnClose;
  std::string body;  // the text that a new mail begins with
};
