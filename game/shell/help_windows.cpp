/*
 * Opens web pages over the Home scene and as windows of the menu, and the guides to training.
 * OpenPageOverHome needs a living HomeSceneController, whose canvas becomes the page's parent.
 */
#include "shell/help_windows.h"

#include "framework/web/web_pages.h"
#include "framework/web/z8_web_view_window.h"
#include "resources/help.h"
#include "shell/home_scene_controller.h"

void OpenPageOverHome(std::string_view htmlName) {
  Instantiate<TransactionWebViewController>(HomeSceneController::Instance()->SCENE_CANVAS_RECT.Get())
      .Init(Util::GetURLFromHTMLName(htmlName), BackKeyManager::PosType::Normal);
}

// Reads htmlName once, so a name set later has no effect on the open page.
void HelpWindow::Init() { web_view->Open(Util::GetURLFromHTMLName(htmlName)); }

void HelpWindow::InnerClose() {
  // The object is destroyed only when the web view reports that it has closed.
  web_view->Close([this] { Destroy(object); });
}

void HelpWindow::Describe(Description& d) {
  HomeGameWindow::Describe(d);
  d.Members<&HelpWindow::web_view>();
}

void IkuseHelpWindow::OpenGuide() { Util::OpenHelpWindow(Util::HelpType::IkuseiGuide); }
void IkuseHelpWindow::OpenSetting() { Util::OpenHelpWindow(Util::HelpType::IkuseiGuideSetting); }
void IkuseHelpWindow::OpenTips() { Util::OpenHelpWindow(Util::HelpType::IkuseiGuideTips); }

void IkuseHelpWindow::Describe(Description& d) {
  using T = IkuseHelpWindow;
  HomeGameWindow::Describe(d);
  d.Members<&T::OpenGuide, &T::OpenSetting, &T::OpenTips>();
}
