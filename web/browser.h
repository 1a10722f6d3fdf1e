// Shows the pages of the game's own servers, and reports to the game what happens on them.
#pragma once

#include <webkit2/webkit2.h>

#include "engine/web/web_channel.h"
#include "web/offscreen_window.h"

class Browser {
 public:
  Browser(WebChannel& game, SharedPicture& picture) : game_(game), window_(picture) {}
  void Do(const WebMessage& message);

 private:
  void Use(const WebMessage& message);
  void Renew();
  void Load(const std::string& address);
  void LoadNext();
  void CreateView();
  WebKitWebContext* Context();
  void Tell(const WebMessage& message) { game_.Send(message, true); }

  gboolean OnDecidePolicy(WebKitPolicyDecision* decision, WebKitPolicyDecisionType type);
  gboolean RefuseError(WebKitResponsePolicyDecision* decision);
  void OnLoadChanged(WebKitLoadEvent event);
  void OnIsLoading(GParamSpec*);
  void TellWhenPainted();
  gboolean OnLoadFailed(WebKitLoadEvent, const char* address, GError* error);
  void OnProcessTerminated(WebKitWebProcessTerminationReason);
  void OnScriptMessage(WebKitJavascriptResult* result);
  gboolean OnShowOptionMenu(WebKitOptionMenu* menu, GdkEvent*, GdkRectangle*);

  WebChannel& game_;
  OffscreenWindow window_;
  std::vector<std::string> hosts_;
  std::vector<std::string> headers_;  // host, name and value in turn
  float zoom_ = 1;
  WebKitWebContext* context_ = nullptr;  // made when the rules are known
  WebKitWebView* view_ = nullptr;
  std::optional<std::string> next_;  // while a load is starting: the address that follows it, or empty
  bool loadFailed_ = false;          // WebKit reports a failed load as finished, too
};
