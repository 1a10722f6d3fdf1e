/*
 * Fills a window with the hints of the coming stage, opens it, and runs a short guide in it during
 * the tutorial. Init does the filling and hands CheckTutorial to the window as its callback. Of
 * the two ways to close, only CloseWithButton runs the action given to Init.
 */
#include "battle/hint_talk/hint_window.h"

#include "battle/hint_talk/stage_hints.h"
#include "data/data_manager.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/mission_stage_tables.h"
#include "data/stories/story_to_read_info.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "tutorial/mini_tutorial_controller.h"

using namespace Manager;

static const KnownComponent<HintWindow> knownHintWindow;

void HintWindow::Init(Callback<> action) {
  tutorialAction = std::move(action);
  const DataManager& store = Store();
  const MissionStartInfo& start = store.story_to_read->miss_info;
  const HomeData::YakusaiInfo& disaster = store.mission_select_info->GetSingleYakusai();
  // Both conditions must hold. A disaster battle without an existing disaster falls back to the
  // mission's stage, and only then is the stage table asked for a name.
  const bool isDisaster = start.mission_type == MissionStartType::yakusai && disaster.Exist();
  stageNameText->object.SetActive(!isDisaster);
  stageNameText->SetText(isDisaster ? "" : store.mission_stage_table->GetInfo(start.mission_stage_id).name);
  hints->Show(isDisaster ? disaster.butai_info : *store.mission_stage_pick_info);
  z8Window->Open([this] { CheckTutorial(); });
}

void HintWindow::Close() { CloseAndDestroy(*z8Window, object); }

void HintWindow::CloseWithButton() {
  // The action runs before Close, which destroys the object that holds it. It is empty by default,
  // hence the test.
  if (tutorialAction) tutorialAction();
  Close();
}

void HintWindow::CheckTutorial() {
  if (!MiniTutorialController::LeadsToFirstMission()) return;
  // The first speech says that Passion and "serious" wizards have the advantage here. That is
  // fixed text, not taken from the hints, so it has to agree with the data of the first mission's
  // stage.
  MiniTutorialController::GoOnWith(
      {{.serifu =
            "そうじゃったそうじゃった。\nこの舞台では『パッション』があって\n『真面目』な魔法使いが有利だったの。",
        .mini_pos = {-222, -560},  // below the controls that the guide explains
        .serifu_pos_ref = PosRef::down,
        .highlight_images = TutorialPass1,
        .return_all_images = true},
       {.serifu = "どうじゃ？\nそなたはちゃんと覚えておったか。"},
       {.arrow_pos = {0, -400},
        .arrow_pos_ref = PosRef::up,
        .highlight_images = closeButtonTransform,
        .return_all_images = true,
        .restrict_tap_highlight = true}});
}

void HintWindow::Describe(Description& d) {
  using T = HintWindow;
  d.Members<&T::z8Window, &T::hints, &T::stageNameText, &T::TutorialPass1, &T::closeButtonTransform, &T::Close,
            &T::CloseWithButton>();
}
