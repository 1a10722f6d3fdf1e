// ForgingRuleWindow: the rules of the leagues, as pages of the game's server.
#pragma once

#include "framework/web/z8_web_view_window.h"

class Z8TabButton;

namespace Forging {

class ForgingRuleWindow : public Component {
 public:
  void Open();  // opens the rules of the sage league and of the practice winners' league, each on a tab
  void OpenEventLeagueRule(int campaignId);
  static void Describe(Description& d);

 private:
  void OnTabButton(int tab);
  void Close();

  Ref<Z8WebViewWindow> webViewWindow;
  Ref<Object> tabObject;
  std::vector<Ref<Z8TabButton>> tabs;
};

void OpenEventLeagueRule(Object& parent, int campaignId);

}  // namespace Forging
