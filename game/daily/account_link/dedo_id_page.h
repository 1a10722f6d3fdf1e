// The pages of the maker's account service. They open in a tab of the system's browser, and answer with a deep link.
#pragma once

#include "engine/callback.h"
#include "util/servers/environment.h"

namespace Dedo::DedoID::Link {

// Link: connects this device's account with the service. Handover: brings an account from the service to this device.
enum class PageType : int32_t { Link, Handover };
enum class LinkResultType : int32_t {
  LinkSuccess,
  LinkFailed,
  HandoverSuccess,
  HandoverFailed,
  AccountNotLinked,
  Other,  // the player prefers the ordinary transfer, with a password
  Canceled,
};

struct LinkResult {
  LinkResultType Type = LinkResultType::Canceled;
  // The account that is handed over, and how far the player has come in its tutorials.
  std::string UserId, DeviceId;
  int force_tutorial_status = 0, ikusei_tutorial_status = 0, mission_tutorial_status = 0, mahosha_tutorial_status = 0;
  std::vector<int> individual_tutorials;
};

namespace DedoIdWebView {

// addedGetParameter: further parameters of the address, as "name=value&name=value"; may be empty.
std::string AddressOf(DomainEnvironment domain, PageType pageType, std::string_view userId,
                      std::string_view addedGetParameter);
std::optional<LinkResult> ReadDeepLink(std::string_view link);  // none, with a warning, if the link isn't a result

// The callback runs once: with the page's result, or with Canceled when the tab is closed without one.
void Show(const std::string& address, Callback<LinkResult> onLinkResult);

}  // namespace DedoIdWebView

}  // namespace Dedo::DedoID::Link
