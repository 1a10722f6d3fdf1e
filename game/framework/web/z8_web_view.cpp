/*
 * Shows the game's own web pages in a view on this object, with a loading sign until they settle.
 * Open completes the address, derives from it which hosts and headers the page gets, connects the
 * handlers and then loads. Messages from the page and addresses outside those hosts may lead to
 * the device's browser. Close hides the object and may have the next page prepared.
 */
#include "framework/web/z8_web_view.h"

#include "core/text.h"
#include "engine/object.h"
#include "engine/templates/templates.h"
#include "engine/web/web_view.h"
#include "framework/web/page_retry.h"
#include "util/debug.h"
#include "util/platform/device.h"
#include "util/servers/build_settings.h"
#include "util/servers/environment.h"
#include "util/servers/signing.h"
#include "util/storage/identity.h"

static const KnownComponent<Z8WebView> knownZ8WebView;

// ---- addresses

std::string Z8WebView::AddQuery(const std::string& url, std::string_view key, std::string_view value) {
  // A first parameter follows "?", later ones "&": "a" becomes "a?uid=1", and "a?x=2" becomes
  // "a?x=2&uid=1".
  return fmt::format("{}{}{}={}", url, url.contains('?') ? '&' : '?', key, value);
}

static std::string AddOnce(const std::string& url, std::string_view key, std::string_view value) {
  // A key that is already there keeps its value; the address comes back unchanged, with an error
  // in the log.
  if (!url.contains(fmt::format("{}=", key))) return Z8WebView::AddQuery(url, key, value);
  Debug::LogErrorFormat("すでに{}が含まれています", key);
  return url;
}

std::string Z8WebView::AddQueryUID(const std::string& url) { return AddOnce(url, "uid", Util::Uid()); }

std::string Z8WebView::AddQueryServerEnv(const std::string& url) {
  const bool isTestServer = Util::IsTestWebViewCdn();
  return isTestServer ? AddOnce(url, "env", Util::NameOf(Util::GetCurrentServerEnvironment())) : url;
}

std::string Z8WebView::AddQueryURL(const std::string& url, bool inquiry) {
  constexpr std::string_view HTML_GACHA_DETAILS_URL = "gacha/";
  // Inquiry pages get no parameters. Others get the uid, and those below "gacha/" also the server
  // environment, though that only while the test CDN is in use.
  if (inquiry) return url;
  const std::string address = AddQueryUID(url);
  return url.contains(HTML_GACHA_DETAILS_URL) ? AddQueryServerEnv(address) : address;
}

// ---- what the page may do

static std::vector<std::string> OwnHosts() {
  const std::string servers[] = {
      Util::SERVER_URL(), Util::WEBVIEW_SERVER_URL(), Util::BuildSetting("OTOIAWASE_WEB_VIEW_URL"),
      Util::BuildSetting("OTOIAWASE_WEB_VIEW_URL_TEST"), Util::GetCurrentServerData().dedoIdLink.linkUrl};
  std::vector<std::string> hosts;
  for (const std::string& server : servers) hosts.push_back(Http::HostOf(server));
  return hosts;
}

// The headers by which the development servers recognise developers. No other server may receive them.
static HttpHeaders AccessHeaders(const std::string& address, bool inquiry) {
  // Outside debug mode there are no such headers, nor for inquiries in test mode.
  if (!Util::IsDebug() || (Util::IsTest() && inquiry)) return {};
  return Util::IsTestWebViewCdn() ? SecurityUtil::GetTestWebViewCdnHeader() : SecurityUtil::GetSecurityHeader(address);
}

static WebPage::Rules RulesFor(const std::string& address, const WebPageSettings& settings) {
  WebPage::Rules rules{.hosts = OwnHosts()};
  const auto send = [&](const std::string& host, const HttpHeaders& headers) {
    for (const auto& [name, value] : headers) rules.headers.push_back({host, name, value});
  };
  // Headers are tied to a host. The access headers go to the web view server even if the address
  // lies elsewhere, while the caller's own go to the host of the address.
  send(Http::HostOf(Util::WEBVIEW_SERVER_URL()), AccessHeaders(address, settings.inquiry));
  send(Http::HostOf(address), settings.addHeader);
  return rules;
}

static void OpenOutside(const std::string& address, const WebPageSettings& settings) {
  // The caller hears of it first, while the game is still in front.
  if (settings.beforeOpenExternalLink) settings.beforeOpenExternalLink();
  Device().OpenUrl(address);
}

static void Hear(const std::string& message, const WebPageSettings& settings) {
  constexpr std::string_view browser = "browser:";
  if (message.contains(browser)) {
    const std::string address = Strings::Replace(message, browser, "");
    // Only web addresses pass: other schemes could start other apps on the device, so they are
    // just logged.
    if (address.starts_with("http://") || address.starts_with("https://"))
      OpenOutside(address, settings);
    else
      Debug::LogWarningFormat("a web page may not open {}", address);
  }
  // The caller gets every message, including those that asked for the browser.
  if (settings.onJS) settings.onJS(message);
}

// ---- the view

void Z8WebView::Open(const std::string& url, const WebPageSettings& settings) {
  object.SetActive(true);
  if (!loadingWin) loadingWin = Instantiate(TemplateNamed("loading_win"), &object);
  const std::string address = AddQueryURL(url, settings.inquiry);
  // A view from an earlier Open is used again, as is the loading sign, so reopening doesn't pile
  // them up.
  auto* former = object.Get<WebView>();
  WebView& view = former ? *former : object.Add<WebView>();
  WebPage& page = view.Open(RulesFor(address, settings));
  // The handlers outlive this call, so they hold copies of the settings. onSettled may run more
  // than once, for instance after a failure and again after a successful retry.
  const auto stopWaiting = [this, onSettled = settings.onSettled] {
    loadingWin->SetActive(false);
    onSettled();
  };
  page.onMessage = [settings](const std::string& message) { Hear(message, settings); };
  page.onOutsideAddress = [=](const std::string& outside) {
    // The loading sign must go here too, since the page may never report that it has loaded.
    stopWaiting();
    OpenOutside(outside, settings);
  };
  const auto load = [=, this, &page] {
    loadingWin->SetActive(true);
    page.Load(address);
  };
  // load is defined before this handler because the retry button runs it again, with the same
  // address and a new loading sign.
  page.onFailed = [=, &view](const std::string&) {
    stopWaiting();
    OfferRetry(view, load);
  };
  page.onLoaded = [=, &page] {
    stopWaiting();
    // The page posts its user agent as a message that begins with "ua=", which its script could
    // not do before it was loaded.
    page.RunScript("webkit.messageHandlers.game.postMessage('ua=' + navigator.userAgent)");
  };
  load();
}

void Z8WebView::Close() {
  if (auto* view = object.Get<WebView>()) view->Close();
  object.SetActive(false);
  KeepReady();
}

void Z8WebView::KeepReady() {
  // The address of a later page isn't known yet, so the rules are those for the web view server,
  // without headers from a caller.
  if (keepsOneReady) WebPage::KeepReady(RulesFor(Util::WEBVIEW_SERVER_URL(), {}));
}
