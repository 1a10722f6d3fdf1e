// What happens when the player has chosen a spot for a run, and the notices about runs that can't go on as before.
#pragma once

#include "data/training/training_ids.h"
#include "engine/callback.h"

namespace Home {

// What the window for choosing a spot does itself.
struct SpotTapHandlers {
  std::function<void()> chooseParty;
  Callback<> redraw;  // runs after the notice that the spot has ended
};
// Opens the party screen, resumes the run, offers to give it up, or says why the spot can't be entered. isRunOver: the
// current run can't go on, because its spot has closed or an update has ended it.
void OpenSpot(Manager::ResinId resinId, Manager::TrainingTutorialGoalId goalId, bool isRunOver,
              const SpotTapHandlers& handlers);

// The notices that the run ends early: because its spot has closed, or because of an update. OK resumes the run, which
// then ends with an awakening.
void ShowEndOfSpotWindow();
void ShowUpdateWindow();

// Tells that there is a newer version of the training tutorial. OK gives up the tutorial's run, and starts the new one.
void ShowOldTutorialWindow();

// The notice that the player can now enter the magical house. It is shown once; `func` runs when it is closed.
bool NeedsMahoushaReleasePopup();
void ShowMahoushaReleasePopup(Callback<> func = {});

}  // namespace Home
