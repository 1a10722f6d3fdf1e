/*
 * Picks the presenter that fits the current run, owns it, and drives it from the scene. The modes
 * enter their factories through RegisterMode, and CreatePresenter looks one up by the spot's
 * special command and the kind of run. When the scene starts, Initialize creates the presenter and
 * awaits its loading; after that, each late update lets it save the run. If creating or loading
 * throws, a window offers to stop the run and return home.
 */
#include "training/flow/ikusei_scene_controller.h"

#include "core/registry.h"
#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "data/training/resin_tables.h"
#include "data/training/tutorial_tables.h"
#include "data/training/user_training_data.h"
#include "engine/widgets/canvas.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/training_api.h"
#include "resources/scene_manager.h"
#include "training/flow/ikusei_modes.h"
#include "training/saves/save_files.h"

namespace Ikusei {

static const KnownComponent<IkuseiSceneController> knownIkuseiSceneController;

// ---- the modes

static Registry<std::pair<SpecialCommandId, RunKind>, MakePresenter> modes("training mode");

void RegisterMode(SpecialCommandId id, RunKind kind, MakePresenter make) { modes.Add({id, kind}, make); }

// The first matching rule wins, and the player's tutorial state comes before everything else.
// Outside it, only MagicalHouseGarden can give tutorialGoal: there the spot 23 is ordinary, and so
// is a run whose goal has the type Forced. The goal table is read only after those checks.
static RunKind KindOfRun(const Manager::DataManager& store, SpecialCommandId command) {
  constexpr ResinId spotWithoutGoals{23};
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_ikusei) return RunKind::forcedTutorial;
  const Manager::UserTrainingData& run = *store.user_training_data;
  if (command != SpecialCommandId::MagicalHouseGarden || run.resin_id == spotWithoutGoals) return RunKind::ordinary;
  const auto goal = store.training_tutorial_goal_table->GetData(run.tutorial_goal_id).type;
  return goal == Manager::TrainingTutorialGoalType::Forced ? RunKind::ordinary : RunKind::tutorialGoal;
}

std::unique_ptr<IkuseiPresenter> CreatePresenter() {
  const Manager::DataManager& store = Manager::Store();
  const SpecialCommandId command = store.resin_table->GetInfo(store.user_training_data->resin_id).special_command_id;
  const MakePresenter make = modes.Get({command, KindOfRun(store, command)});
  // Initialize catches this, so a mode that isn't registered ends in the same window as a run that
  // can't be loaded.
  if (!make) throw std::runtime_error("no presenter for the special command " + NameOf(command));
  return make();
}

// ---- the scene

static void ShowDataReadFailureWindow() {
  const auto stopRun = [] {
    // The save file is deleted when the button is pressed, before the request is sent, so it is
    // gone even if the request fails.
    IkuseiUtil::DeleteSaveFile();
    Manager::ApiManager::Instance()->Post(Manager::TrainingStopApi(), Manager::ToScene("Home"));
  };
  Dialog("育成中止確認", "育成中のデータが取得できませんでした\n育成を中止し、ホームへ戻ります")
      .Button("OK", Dialog::pink, stopRun)
      .Show();
}

// Defined here because the header only declares IkuseiPresenter, and the unique_ptr needs the
// complete type to destroy it.
IkuseiSceneController::IkuseiSceneController() = default;
IkuseiSceneController::~IkuseiSceneController() = default;

Object& IkuseiSceneController::GetCanvasTransform() const { return ikuseiUIView->canvas->object; }

// An exception while the run is loading ends the scene. Errors that are only logged, or that belong to another screen,
// don't.
Task<> IkuseiSceneController::Initialize() {
  try {
    presenter = CreatePresenter();
    co_await presenter->Initialize(ikuseiUIView);
  } catch (const std::exception& error) {
    Debug::LogErrorFormat("Exception {}", error.what());
    ShowDataReadFailureWindow();
  }
}

void IkuseiSceneController::OnLateUpdate() {
  // The presenter is null until CreatePresenter has succeeded.
  if (presenter) presenter->SaveFrame();
}

void IkuseiSceneController::Describe(Description& d) { d.Members<&IkuseiSceneController::ikuseiUIView>(); }

}  // namespace Ikusei
