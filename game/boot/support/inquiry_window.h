// InquiryWindow: a contact form, which is a web page. The page's messages can close the window or start an e-mail.
#pragma once

#include "framework/web/web_pages.h"

class InquiryWindow : public WebPageInWindow {
 public:
  // The buttons in the templates pass these values as numbers, so their order must stay.
  enum class Form { Opinion, ManaStones, HandOver, Trouble };
  static std::string AddressOf(Form form);

  void Open(const std::string& url);

 private:
  void Hear(const std::string& message);
};
