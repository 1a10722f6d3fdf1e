/*
 * Shows pages of rules in a web view, either two fixed pages on tabs or the single page of a
 * campaign, whose id is part of the page's name.
 */
#include "forging/leagues/forging_rule_window.h"

#include "engine/templates/templates.h"
#include "framework/controls/z8_tab_button.h"
#include "resources/help.h"

namespace Forging {

// In the order of the tabs, since OnTabButton uses the tab's number as the index.
constexpr std::string_view pages[] = {"help_common/sage_league_help", "help_common/sage_winner_help"};

void OpenEventLeagueRule(Object& parent, int campaignId) {
  Instantiate<ForgingRuleWindow>(&parent).OpenEventLeagueRule(campaignId);
}

void ForgingRuleWindow::Open() { OnTabButton(0); }

void ForgingRuleWindow::OpenEventLeagueRule(int campaignId) {
  tabObject->SetActive(false);
  webViewWindow->Open(Util::GetURLFromHTMLName(fmt::format("help_common/event_forging_rule_{}", campaignId)));
}

void ForgingRuleWindow::OnTabButton(int tab) {
  SelectTab(tabs, tab);
  webViewWindow->Open(Util::GetURLFromHTMLName(pages[size_t(tab)]));
}

void ForgingRuleWindow::Close() {
  // The object is destroyed only in the callback, because the web view belongs to this window and
  // has to finish closing first.
  webViewWindow->Close([this] { Destroy(object); });
}

void ForgingRuleWindow::Describe(Description& d) {
  using T = ForgingRuleWindow;
  d.Members<&T::webViewWindow, &T::tabObject, &T::tabs, &T::OnTabButton, &T::Close>();
}

}  // namespace Forging
