// What the windows for choosing a spot do when one has been chosen, and their notices.
#pragma once

#include "data/training/training_ids.h"
#include "engine/callback.h"

namespace Home {

struct SpotTapHandlers {
  std::function<void()> chooseParty;
  Callback<> redraw;  // runs after the notice that the spot has ended
};
// Opens the party screen, resumes the run, offers to give it up, or says why the spot can't be entered.
void OpenSpot(Manager::ResinId resinId, Manager::TrainingTutorialGoalId goalId, bool isRunOver,
              const SpotTapHandlers& handlers);

// For a run whose spot has closed or changed: its button resumes the run, which then ends with an awakening.
void ShowEndOfSpotWindow();
void ShowUpdateWindow();

void ShowOldTutorialWindow();  // its button ends the run

bool NeedsMahoushaReleasePopup();
void ShowMahoushaReleasePopup(Callback<> func = {});

}  // namespace Home
