// AgreementWindow: the terms of service or the privacy policy.
#pragma once

#include "framework/web/web_pages.h"

class Text;

class AgreementWindow : public WebPageInWindow {
 public:
  // The titles that Init takes.
  static constexpr std::string_view terms = "利用規約", privacyPolicy = "プライバシーポリシー";

  // Shows the page with this title, `terms` or `privacyPolicy`. The callback runs when the window begins to close.
  void Init(std::string_view title, std::function<void()> callback);
  void CloseWindow();

  static std::string AddressOf(std::string_view title);

  static void Describe(Description& d);

 private:
  Ref<Text> titleText;
  std::function<void()> closeAction;
};
