// The three tabs of the training ground host its top screen and its two lists of stages.
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "engine/widgets/canvas_group.h"
#include "popup/popup_manager.h"
#include "shell/home_game_screen.h"
#include "shell/home_scene_controller.h"
#include "util/not_yet.h"

static Manager::HomeScreenDisplayInfo& Remembered() { return *Manager::DataManager::Instance()->homeScreenDisplayInfo; }

class MissionGameScreen : public HomeGameScreen {
 public:
  Task<> OpenScreen() override {
    NotYet("the training ground");  // its controller shows the remembered mission_screen_name
    if (TutorialUtil::TutorialEnd()) StartTask(Manager::PopupManager::ShowRankPackNotification());
    return FadeIn();
  }

  Task<> CloseScreen() override {
    co_await FadeOut();
    NotYet("the training ground");  // resets its controller
  }
};

// A list takes taps only from the end of its opening to the start of its closing.
class StageListScreen : public HomeGameScreen {
 public:
  Task<> OpenScreen() override {
    screen_canvas_group().SetInteractable(false);
    NotYet("the training ground");  // awaits the list of the remembered country or campaign
    co_await FadeIn();
    NotYet("the training ground");  // notifies the list that it is open, and clears the "new" marks of campaigns
    screen_canvas_group().SetInteractable(true);
  }

  Task<> CloseScreen() override {
    screen_canvas_group().SetInteractable(false);
    ForgetChoice();
    return FadeOut();
  }

 private:
  virtual void ForgetChoice() = 0;
};

class MissionChallengeScreen : public StageListScreen {
  void ForgetChoice() override { Remembered().SetForgingCountry(0); }
};

class MissionLimitedStageScreen : public StageListScreen {
  void ForgetChoice() override { Remembered().ResetSaveLimitedCampaignId(); }
};

static const HomeTab<MissionGameScreen> top("Mission");
static const HomeTab<MissionChallengeScreen> challenge("MissionChallenge");
static const HomeTab<MissionLimitedStageScreen> limited("MissionLimitedStage");
