// InquiryWindow: a contact form, a page of the makers' site that can close the window and write mails.
#pragma once

#include "framework/web/web_pages.h"

class InquiryWindow : public WebPageInWindow {
 public:
  // The forms, as menus name them.
  enum class Form { Opinion, ManaStones, HandOver, Trouble };
  static std::string AddressOf(Form form);

  void Open(const std::string& url);

 private:
  void Hear(const std::string& message);
};
