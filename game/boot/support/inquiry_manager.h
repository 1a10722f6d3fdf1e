// InquiryManager: the contact menu: answers to frequent questions, the makers' contact forms, and a mail to them.
#pragma once

#include "framework/windows/z8_window.h"

class InquiryManager : public Component {
 public:
  // The forms open below that object, for this menu closes when one is chosen.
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
  std::string body;  // with which a mail begins
};
