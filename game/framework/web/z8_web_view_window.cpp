/*
 * Opens and closes a page together with the window around it. The page is opened before its
 * window, and closed only when the window has finished closing, just before onFinish runs.
 */
#include "framework/web/z8_web_view_window.h"

#include "engine/description.h"
#include "framework/windows/z8_window.h"

static const KnownComponent<Z8WebViewWindow> knownZ8WebViewWindow;

void Z8WebViewWindow::Open(const std::string& url, const WebPageSettings& settings) {
  isOpen = true;
  webView->Open(url, settings);
  window->Open();
}

void Z8WebViewWindow::Close(std::function<void()> onFinish) {
  if (!std::exchange(isOpen, false)) return;
  window->Close([this, onFinish] {
    webView->Close();
    if (onFinish) onFinish();
  });
}

void Z8WebViewWindow::Describe(Description& d) { d.Members<&Z8WebViewWindow::webView, &Z8WebViewWindow::window>(); }
