/*
 * Holds the checks and windows around leaving one reprint for another. One window ends a training
 * run, either an automatic one or a normal one, and another passes on a decision about unopened
 * dialogues. The last one reports a finished reprint, with a text that depends on whether others
 * remain, and runs its callback when it closes. Features::ShowReprintFinish is the entry point for
 * that last window.
 */
#include "events/reprint/reprint_gates.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/multiple_replay_tables.h"
#include "data/game_data.h"
#include "data/home/home_screen_display_info.h"
#include "data/training/training_auto_info.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/training_api.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "training/auto/training_auto.h"
#include "util/features.h"

using namespace Manager;

namespace Events {

static const KnownComponent<ReprintEventFinishConfirmationWindow> knownFinish;

// The finished count leaves out the current reprint, hence the - 1. Of 5 reprints with 3 finished
// and the fourth running, 3 < 4 holds and one is left; with 4 finished, 4 < 4 fails.
bool HasOtherReprints() {
  return Store().event_info->GetCompletedMultipleCount() < Store().multipleReplayDataTable->GetEventCount() - 1;
}

// ---- the running training run

void ReprintEventIkuseiConfirmWindow::Open() { window->Open(); }

// Automatic training has its own way to give up. A normal run asks once more and continues only
// with the second button, 中止.
Task<> ReprintEventIkuseiConfirmWindow::Stop() {
  bool hasStopped = false;
  if (GameData::trainingAutoHomeInfo->IsTrainingAuto()) {
    hasStopped = co_await GiveUpTrainingAuto(GameData::trainingAutoHomeInfo->completeTime);
  } else if (co_await Dialog("育成中止確認", "育成を本当に中止しますか？")
                 .Button("キャンセル", Dialog::blue)
                 .Button("中止", Dialog::orange)
                 .ClosesWith(1)
                 .Ask() == 2) {
    hasStopped = co_await ApiManager::Instance()->PostAsync(TrainingStopApi()) == ApiManager::APIResult::Success;
    // The home screen's data for resuming the run is deleted only after the server has confirmed
    // the stop, so a failed request leaves it usable.
    if (hasStopped) HomeSceneController::Instance()->DeleteIkuFukkiData();
  }
  if (hasStopped) co_await Dialog::Notice("確認", "育成が中止されました").Ask();
  // Reached on every path, so the window also closes if the player cancels or the request fails.
  Close();
}

void ReprintEventIkuseiConfirmWindow::OnGoIkuseiButton() {
  Close();
  HomeSceneController::Instance()->GoIkuseiSpot();
}

void ReprintEventIkuseiConfirmWindow::Describe(Description& d) {
  using T = ReprintEventIkuseiConfirmWindow;
  PassingWindow::Describe(d);
  d.Members<&T::OnDecisionButton, &T::OnGoIkuseiButton>();
}

// ---- unopened dialogues

void ReprintDevereruUnopenedAllDialogConfirmWindow::Open(Callback<> callback) {
  decisionCallBack = std::move(callback);
  window->Open();
}

// Only this button runs the callback. Closing the window in another way drops the decision.
void ReprintDevereruUnopenedAllDialogConfirmWindow::OnDecisionButton() {
  decisionCallBack();
  Close();
}

void ReprintDevereruUnopenedAllDialogConfirmWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&ReprintDevereruUnopenedAllDialogConfirmWindow::OnDecisionButton>();
}

// ---- a finished event

void ReprintEventFinishConfirmationWindow::Open(Callback<> onClosedByPlayer) {
  callback = std::move(onClosedByPlayer);
  // Exactly one of the two texts is shown.
  const bool hasOthers = HasOtherReprints();
  nextEventText->SetActive(hasOthers);
  lastEventText->SetActive(!hasOthers);
  window->Open();
}

// The caller waits for this callback to continue, so it runs however the window was closed.
void ReprintEventFinishConfirmationWindow::OnClosed() { callback(); }

void ReprintEventFinishConfirmationWindow::OnGoToEventTop() {
  // Set before the scene loads, so that the home scene can open on the event screen.
  Store().homeScreenDisplayInfo->SetEventScreen();
  SceneManager::Instance()->LoadScene("Home");
}

void ReprintEventFinishConfirmationWindow::Describe(Description& d) {
  using T = ReprintEventFinishConfirmationWindow;
  PassingWindow::Describe(d);
  d.Members<&T::nextEventText, &T::lastEventText, &T::OnGoToEventTop>();
}

}  // namespace Events

void Features::ShowReprintFinish(Object& parent, Callback<> onClosed) {
  Instantiate<Events::ReprintEventFinishConfirmationWindow>(&parent).Open(std::move(onClosed));
}
