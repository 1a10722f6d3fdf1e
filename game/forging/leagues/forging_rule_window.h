// ForgingRuleWindow: the rules of the leagues, as pages of the game's server.
#pragma once

#include "framework/web/z8_web_view_window.h"

class Z8TabButton;

namespace Forging {

class ForgingRuleWindow : public Component {
 public:
  void Open();  // the sage league's and the practice winners', with tabs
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
