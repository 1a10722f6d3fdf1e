/*
 * Shows one outside page at a time in a tab over the game and tells the caller when it closes.
 * ShowBrowserTab closes the former tab, whose callback runs before the new tab exists, and
 * remembers the new one in current. Open confines the page to the host of its address and hands
 * other addresses to the device.
 */
#include "framework/web/page_tab.h"

#include "core/http.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "engine/web/web_view.h"
#include "engine/widgets/canvas_group.h"
#include "framework/web/page_retry.h"
#include "util/features.h"
#include "util/platform/device.h"

static const KnownComponent<PageTab> knownPageTab;

static Ref<PageTab> current;

void PageTab::Open(const std::string& address, std::function<void(const std::string& link)> onDeepLink,
                   std::function<void()> whenFinished) {
  onFinished = std::move(whenFinished);
  host->SetText(Http::HostOf(address));
  WebPage& shown = page->Open({.hosts = {Http::HostOf(address)}});
  shown.onDeepLink = std::move(onDeepLink);
  shown.onOutsideAddress = [](const std::string& outside) { Device().OpenUrl(outside); };
  shown.onLoaded = [this] { loading->SetActive(false); };
  // The address is copied, because a retry may need it long after Open has returned. The handlers
  // are all set before the first load, so that no result is missed.
  const auto load = [=, this, &shown] {
    loading->SetActive(true);
    shown.Load(address);
  };
  shown.onFailed = [=, this](const std::string&) {
    loading->SetActive(false);
    OfferRetry(*page, load);
  };
  load();
}

// The tab stays for a moment, invisible, to catch the second half of a double tap on the page.
void PageTab::Close() {
  constexpr double doubleTapSeconds = 0.4;
  page->Close();
  object.Add<CanvasGroup>().SetAlpha(0);
  Destroy(object, doubleTapSeconds);
  // Taking the callback out first makes it run once, even if Close is called again while the
  // invisible tab lingers.
  if (const auto finished = std::exchange(onFinished, {})) finished();
}

void PageTab::Describe(Description& d) {
  using T = PageTab;
  d.Members<&T::page, &T::host, &T::loading, &T::Close>();
}

void Features::ShowBrowserTab(const std::string& address, std::function<void(const std::string& link)> onDeepLink,
                              std::function<void()> onFinished) {
  DismissBrowserTab();
  current = Instantiate<PageTab>();
  current->Open(address, std::move(onDeepLink), std::move(onFinished));
}

void Features::DismissBrowserTab() {
  // current is emptied before Close, because Close runs the caller's callback, which may itself
  // show or dismiss a tab.
  if (const Ref<PageTab> tab = std::exchange(current, {})) tab->Close();
}
