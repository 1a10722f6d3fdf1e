/*
 * Opens web pages in windows that destroy their object once closed. Each kind differs only in how
 * it gets its address: from a page name, from the fixed main help page with parameters, or
 * ready-made from the caller.
 */
#include "framework/web/web_pages.h"

#include "engine/description.h"
#include "engine/object.h"
#include "framework/controls/back_key_binding.h"
#include "resources/help.h"

static const KnownComponent<CommonHelpWebView> knownCommonHelp;
static const KnownComponent<HelpWebView> knownHelp;
static const KnownComponent<TransactionWebViewController> knownTransaction;

void WebPageInWindow::Close() {
  // The object holds the window, so it is destroyed only in the callback of the window's Close.
  webViewWindow->Close([this] { Destroy(object); });
}

void WebPageInWindow::Describe(Description& d) {
  d.Members<&WebPageInWindow::webViewWindow, &WebPageInWindow::Close>();
}

void CommonHelpWebView::Open(const std::string& htmlName) { webViewWindow->Open(Util::GetURLFromHTMLName(htmlName)); }

void HelpWebView::Open(const std::string& getParam) {
  // The parameters are appended as they are, so they must bring their own question mark.
  webViewWindow->Open(Util::GetURLFromHTMLName("help/help") + getParam);
}

void TransactionWebViewController::Init(const std::string& url, BackKeyManager::PosType posType,
                                        const WebPageSettings& settings) {
  backKey->SetType(posType);
  webViewWindow->Open(url, settings);
}

void TransactionWebViewController::Describe(Description& d) {
  // The base's members have to be described here too, or the template could set neither the window
  // nor the Close action.
  WebPageInWindow::Describe(d);
  d.Members<&TransactionWebViewController::backKey>();
}
