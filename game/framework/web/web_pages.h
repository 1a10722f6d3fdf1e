// Web pages that open in a window of their own, from their templates:
//
//   Instantiate<HelpWebView>().Open();
#pragma once

#include "framework/controls/back_key_manager.h"
#include "framework/web/z8_web_view_window.h"

class BackKeyBinding;

// Their common base: a window that is destroyed when it is closed.
class WebPageInWindow : public Component {
 public:
  void Close();
  static void Describe(Description& d);

 protected:
  Ref<Z8WebViewWindow> webViewWindow;
};

// The help page for one subject, which CommonWebViewButton opens.
class CommonHelpWebView : public WebPageInWindow {
 public:
  void Open(const std::string& htmlName);  // "help_common/kakusei_grow_help"
};

// The help's main page.
class HelpWebView : public WebPageInWindow {
 public:
  void Open(const std::string& getParam = "");  // "?page=3"
};

// Any other page, such as the legal notice of the shops.
class TransactionWebViewController : public WebPageInWindow {
 public:
  void Init(const std::string& url, BackKeyManager::PosType posType, const WebPageSettings& settings = {});
  static void Describe(Description& d);

 private:
  Ref<BackKeyBinding> backKey;  // the back key's binding to the close button
};

// The news of the maker's account service open in the same way.
using DedoIDWebViewController = TransactionWebViewController;
