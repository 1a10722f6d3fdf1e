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
  Callback<> onSettled;               // runs when the page has been loaded, or couldn't be
  Callback<std::string> onJS;         // receives the messages of the page
  bool inquiry = false;               // the page is a contact form, whose address is complete without the player's id
  Callback<> beforeOpenExternalLink;  // runs before an address opens in the system's browser
};

class Z8WebView : public Component {
 public:
  void Open(const std::string& url, const WebPageSettings& settings = {});  // opens a page, and shows the view
  void Close();                                                             // closes the page, and hides the view

  // Whether KeepReady starts a browser process in advance for the next page, since that takes seconds. Only the game
  // itself sets it, so that walks save the processor time.
  // Outlives accounts: the program's way of running.
  inline static bool keepsOneReady = false;
  static void KeepReady();

  // These add parameters to an address: all that its page needs, the player's id, the test server's name, or a given
  // one. inquiry: the page is a contact form, which needs none.
  static std::string AddQueryURL(const std::string& url, bool inquiry);
  static std::string AddQueryUID(const std::string& url);
  static std::string AddQueryServerEnv(const std::string& url);
  static std::string AddQuery(const std::string& url, std::string_view key, std::string_view value);

 private:
  Ref<Object> loadingWin;  // lies behind the page
};
