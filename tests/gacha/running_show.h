// The scene of the draw animation, for cards that a test or bench names. It needs a world.
#pragma once

#include "data/gacha/gacha_info.h"
#include "gacha/show/gacha_animation_controller.h"
#include "tests/home/running_home.h"

class RunningShow : public RunningHome {
 public:
  struct Drawn {
    int card;
    bool isNew = false;
  };

  GachaAnimationController& Begin(const std::vector<Drawn>& cards) {
    Open();
    GachaData::GachaInfo& info = *Manager::Store().gacha_info;
    info.result_new.clear();
    for (const auto& [card, isNew] : cards) {
      info.result.push_back(Manager::CardId(card));
      info.result_new.push_back(isNew);
    }
    Manager::SceneManager::Instance()->LoadScene("GachaAnimation");
    StepUntil([] { return GachaAnimationController::Instance() && IsShown("Set/Elevator"); });
    return Show();
  }

  static GachaAnimationController& Show() { return *GachaAnimationController::Instance(); }
  static bool IsShown(const std::string& part) { return Show().object.Find("Presentation/" + part)->IsActive(); }
  static void AwaitPart(const std::string& part, bool isShown = true) {
    StepUntil([&] { return IsShown(part) == isShown; });
  }
  static void Tap() {  // as soon as the show takes one
    AwaitPart("Screen");
    Show().object.Get<GachaStage>()->TapScreen();
  }
  static void SkipElevator() {
    Tap();
    AwaitPart("Top/Skip");
    Show().OnSkipButton();
  }
};
