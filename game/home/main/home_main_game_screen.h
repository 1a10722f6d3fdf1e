// HomeMainGameScreen: the first tab of Home.
#pragma once

#include "home/shell/home_game_screen.h"

// Lets other code open windows and tutorials on the main screen, while the private tap handlers
// are made known through Describe.
class HomeMainGameScreen : public HomeGameScreen {
 public:
  void OpenMultipleReplayEventWindow();
  void OpenNewsTop();
  void RefreshIkuseiChuuIcon();
  void ResizeSlider();
  void SetPreCardGrowKobetsuTutorialPass();
  void OpenIkuseiSpotKobetsuTutorial();

  static void Describe(Description& d);

 private:
  void OnTouchIkuseiButton();
  void OpenMissionScreen();
};
