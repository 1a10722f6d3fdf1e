// The whole game, for a prepared player who starts runs from Home. Needs a world.
#pragma once

#include "net/api_manager.h"
#include "net/training_api.h"
#include "tests/story/story_game.h"
#include "training/flow/ikusei_presenter.h"
#include "training/flow/ikusei_scene_controller.h"
#include "util/storage/settings.h"

namespace Ikusei {

class RunGame : public StoryGame {
 public:
  static IkuseiPresenter& Presenter() { return *IkuseiSceneController::Instance()->Presenter(); }
  static IkuseiDataManager& Data() { return *Presenter().data; }

  void StartOnServer(int spot, const std::vector<ItemID>& items = {}) {
    Manager::ApiManager::Instance()->Post(Manager::TrainingStartApi(
        ResinId(spot), party::IkuseiPartyNo(0), Manager::IkuseiCardSlotType::None, -1, "", items, ItemID::none, {}));
    AwaitScene("Home");
  }

  void OpenRun() {
    const Ref<IkuseiSceneController> former = IkuseiSceneController::Instance();
    Manager::SceneManager::Instance()->LoadScene("Ikusei");
    Await("the run's screen", [&] { return !former && IkuseiSceneController::Instance(); });
    AwaitScene("Ikusei");
  }

  // For the runs that open from now on: texts and choices go on by themselves, and with `acts` the whole run does.
  static void UseAuto(bool acts) {
    RunSettings settings;
    settings.SetIkuseiSetting({.isSettingIkuseiAuto = acts, .isSettingPartResultAuto = acts, .isStopSelection = false});
    settings.SetAuto(true);
    Util::SaveInt(Util::PPKeys::HAS_CLICKED_IKUSEI_AUTO, 1);
  }

  void AwaitChoice(int turnSerial) {
    Await(fmt::format("the buttons of turn {}", turnSerial), [&] {
      return Data().BottomArea == BottomAreaType::ActionButtons && Data().GetCurrentTurnSerialNumber() == turnSerial;
    });
  }

  static size_t CountObjects(const Object& root) {
    size_t count = 1;
    for (const Object* child : root.Children()) count += CountObjects(*child);
    return count;
  }
};

}  // namespace Ikusei
