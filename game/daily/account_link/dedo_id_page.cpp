/*
 * Builds the address of an account page, shows it in a browser tab and turns the deep link that
 * comes back into a LinkResult. ReadDeepLink takes the game's own prefix off the link and parses
 * the rest as JSON, which ResultIn maps to the result; a JsonError from either step ends as an
 * empty optional. In Show, a readable link and the closing of the tab both lead to the same
 * callback.
 */
#include "daily/account_link/dedo_id_page.h"

#include "core/http.h"
#include "core/text.h"
#include "data/reply.h"
#include "util/debug.h"
#include "util/platform/device.h"
#include "util/servers/build_settings.h"

namespace Dedo::DedoID::Link::DedoIdWebView {

static std::string GameId() { return Util::BuildSetting("DEDO_ID_GAME_ID"); }

std::string AddressOf(DomainEnvironment domain, PageType pageType, std::string_view userId,
                      std::string_view addedGetParameter) {
  // The environment is the index here, so the order has to match DomainEnvironment; at() throws
  // for a value beyond the four.
  constexpr std::array hosts{"DEDO_ID_HOST_TEST", "DEDO_ID_HOST_DEV", "DEDO_ID_HOST_STG", "DEDO_ID_HOST_PRODUCT"};
  const std::string host = Util::BuildSetting(hosts.at(size_t(domain)));
  // A host setting that brings its own scheme is used as it is. The user id is escaped here, but
  // addedGetParameter is appended unchanged, so its values must be escaped already.
  return fmt::format("{}{}/account/connect?gameid={}&userid={}&type={}&os_code={}{}{}",
                     host.contains("://") ? "" : "https://", host, GameId(), Http::Escape(userId),
                     pageType == PageType::Link ? "link" : "handover", Util::GetOSNumber(),
                     addedGetParameter.empty() ? "" : "&", addedGetParameter);
}

static LinkResult ResultIn(const Json& data) {
  // The position of a name is its LinkResultType, so both orders must stay the same:
  // VELKID_ACCOUNT_NOT_LINKED is at 4, which is AccountNotLinked.
  constexpr std::string_view methods[] = {"VELKID_ACCOUNT_LINK_SUCCESS",     "VELKID_ACCOUNT_LINK_FAILED",
                                          "VELKID_ACCOUNT_HANDOVER_SUCCESS", "VELKID_ACCOUNT_HANDOVER_FAILED",
                                          "VELKID_ACCOUNT_NOT_LINKED",       "VELKID_ACCOUNT_OTHER_METHODS",
                                          "VELKID_ACCOUNT_CANCELED"};
  const auto method = std::ranges::find(methods, data.String("method"));
  if (method == std::end(methods)) throw JsonError("an unknown method");
  const LinkResult result{.Type = LinkResultType(method - methods),
                          .UserId = data.String("uid", ""),
                          .DeviceId = data.String("did", ""),
                          .force_tutorial_status = data.Int("force_tutorial_status", 0),
                          .ikusei_tutorial_status = data.Int("ikusei_tutorial_status", 0),
                          .mission_tutorial_status = data.Int("mission_tutorial_status", 0),
                          .mahosha_tutorial_status = data.Int("mahosha_tutorial_status", 0),
                          .individual_tutorials = Reply::IdsOf(data, "individual_tutorials")};
  // The hand-over replaces this device's ids with these two, so a success that lacks either is
  // refused before anything is overwritten.
  if (result.Type == LinkResultType::HandoverSuccess && (result.UserId.empty() || result.DeviceId.empty()))
    throw JsonError("a hand-over without an account");
  return result;
}

// The link holds the device id, so it is never logged.
std::optional<LinkResult> ReadDeepLink(std::string_view link) {
  try {
    const auto data = Json::Parse(Strings::Replace(Http::Unescape(link), GameId() + "-velkid://event?param=", ""));
    if (!data) throw JsonError("no JSON");
    return ResultIn(*data);
  } catch (const JsonError& error) {
    Debug::LogWarningFormat("dedo ID: Callback Error:{0}", error.what());
    return {};
  }
}

void Show(const std::string& address, Callback<LinkResult> onLinkResult) {
  // The part from the # on holds the device's proof and stays out of the log. Without a #, the
  // whole address is logged.
  Debug::Log("dedo ID URL:" + address.substr(0, address.find('#')));
  const auto pending = std::make_shared<Callback<LinkResult>>(std::move(onLinkResult));
  // The callback is moved out of the shared pointer before it runs, so whichever end comes first
  // takes it, and a closing reported after a result finds it gone.
  const auto deliver = [pending](LinkResult result) { std::exchange(*pending, {})(std::move(result)); };
  const auto onDeepLink = [deliver](const std::string& link) {
    const std::optional<LinkResult> result = ReadDeepLink(link);
    // An unreadable link uses nothing up: the tab stays open, and a later link or the closing can
    // still answer.
    if (!result) return;
    deliver(*result);
    Device().DismissBrowserTab();
  };
  Device().ShowBrowserTab(address, onDeepLink, [deliver] { deliver({}); });
}

}  // namespace Dedo::DedoID::Link::DedoIdWebView
