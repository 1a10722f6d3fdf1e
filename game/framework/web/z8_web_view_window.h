// Z8WebViewWindow: a window around a web page.
#pragma once

#include "framework/web/z8_web_view.h"

class Z8Window;

class Z8WebViewWindow : public Component {
 public:
  void Open(const std::string& url, const WebPageSettings& settings = {});
  void Close(std::function<void()> onFinish = {});

  static void Describe(Description& d);

 private:
  Ref<Z8WebView> webView;
  Ref<Z8Window> window;
  // Set by Open and cleared by the first Close, so a repeated Close returns without running its
  // onFinish.
  bool isOpen = false;
};
