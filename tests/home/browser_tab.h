// A phone's browser, for tests: it notes the addresses that the game opens, and has the tab of the account pages.
#pragma once

#include "core/http.h"
#include "util/platform/device.h"

class BrowserTab : public DeviceServices {
 public:
  BrowserTab() { UseDevice(this); }
  ~BrowserTab() override { UseDevice(nullptr); }

  // Opens the game by a deep link with this JSON, as the account pages do.
  void Reply(std::string_view json) { link_("game-velkid://event?param=" + Http::Escape(json)); }
  // Opens the game by the deep link for an event of the account pages, such as "HANDOVER_SUCCESS". moreMembers: JSON
  // that begins with a comma.
  void Answer(std::string_view method, std::string_view moreMembers = "") {
    Reply(fmt::format(R"({{"method":"VELKID_ACCOUNT_{}"{}}})", method, moreMembers));
  }

  void OpenUrl(const std::string& address) override { opened.push_back(address); }
  bool IsSafeBrowsingSupported() override { return true; }
  void ShowBrowserTab(const std::string&, DeepLinkHandler onDeepLink, std::function<void()> onFinished) override {
    link_ = std::move(onDeepLink);
    finish_ = std::move(onFinished);
  }
  void DismissBrowserTab() override { finish_(); }

  std::vector<std::string> opened;

 private:
  DeepLinkHandler link_;
  std::function<void()> finish_;
};
