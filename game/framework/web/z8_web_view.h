// Z8WebView: a web page inside the game's picture, in the rectangle of its object. Only pages of the game's own servers
// are shown; all other addresses open in the system's browser.
//
//   webView->Open(Util::GetURLFromHTMLName("help/help"));
//   terms->Open(address, {.onJS = {*this, [this](std::string message) { ... }}});
//
// Scripts of a page send messages with webkit.messageHandlers.game.postMessage(text).
#pragma once

#include "core/http.h"
#include "engine/component.h"

struct WebPageSettings {
  HttpHeaders addHeader;              // goes to the page's own server
  Callback<> onSettled;               // it has been loaded, or couldn't be
  Callback<std::string> onJS;         // receives the messages of the page
  bool inquiry = false;               // it is a contact form: its address has all that it needs
  Callback<> beforeOpenExternalLink;  // something opens in the system's browser
};

class Z8WebView : public Component {
 public:
  void Open(const std::string& url, const WebPageSettings& settings = {});  // and shows the view
  void Close();                                                             // and hides it

  // Players find a browser waiting for their next page, since starting one takes seconds. Walks save the processor
  // that.
  // Outlives accounts: the program's way of running.
  inline static bool keepsOneReady = false;
  static void KeepReady();

  // Adds the player's identity to the address.
  static std::string AddQueryURL(const std::string& url, bool inquiry);
  static std::string AddQueryUID(const std::string& url);
  static std::string AddQueryServerEnv(const std::string& url);
  static std::string AddQuery(const std::string& url, std::string_view key, std::string_view value);

 private:
  Ref<Object> loadingWin;  // lies behind the page
};
