// Web pages above the home screens, and the menu's two kinds of help.
#pragma once

#include "framework/windows/home_game_window.h"

class Z8WebViewWindow;

void OpenPageOverHome(std::string_view htmlName);

// A web page as a window of the menu.
class HelpWindow : public HomeGameWindow {
 public:
  void SetHtmlName(std::string name) { htmlName = std::move(name); }  // before SetUp
  static void Describe(Description& d);

 private:
  void Init() override;
  void InnerClose() override;

  Ref<Z8WebViewWindow> web_view;
  std::string htmlName = "help/help";
};

// Three sets of slides about training.
class IkuseHelpWindow : public HomeGameWindow {
 public:
  static void Describe(Description& d);

 private:
  void OpenGuide();
  void OpenSetting();
  void OpenTips();
};
