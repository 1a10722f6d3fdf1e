#include "home/main/home_main_game_screen.h"

#include "framework/not_yet.h"
#include "home/shell/home_scene_controller.h"

static const HomeTab<HomeMainGameScreen> tab("Home");

void HomeMainGameScreen::OpenMultipleReplayEventWindow() { NotYet("the choice of a reprint", Asked::ByPlayer); }
void HomeMainGameScreen::OpenNewsTop() { NotYet("the news window"); }
void HomeMainGameScreen::RefreshIkuseiChuuIcon() { NotYet("the main screen of Home"); }
void HomeMainGameScreen::ResizeSlider() { NotYet("the main screen of Home"); }
void HomeMainGameScreen::SetPreCardGrowKobetsuTutorialPass() { NotYet("the main screen of Home"); }
void HomeMainGameScreen::OpenIkuseiSpotKobetsuTutorial() { NotYet("the main screen of Home"); }

void HomeMainGameScreen::OnTouchIkuseiButton() {
  HomeSceneController::Instance()->ChangeScreen("Ikusei");
  HomeSceneController::SetMissionTopVoice();
}

void HomeMainGameScreen::OpenMissionScreen() { HomeSceneController::Instance()->ChangeScreen("Mission"); }

void HomeMainGameScreen::Describe(Description& d) {
  using T = HomeMainGameScreen;
  d.Members<&T::OnTouchIkuseiButton, &T::OpenMissionScreen>();
}
