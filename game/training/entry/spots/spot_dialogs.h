// What the windows in which a spot is chosen make of that choice, and their notices.
#pragma once

#include "data/training/training_ids.h"
#include "engine/callback.h"

namespace Home {

struct SpotTapHandlers {
  std::function<void()> chooseParty;
  Callback<> redraw;  // after the notice that the spot has ended
};
// Goes on to the party, resumes the run, offers to give it up, or says why not.
void OpenSpot(Manager::ResinId resinId, Manager::TrainingTutorialGoalId goalId, bool isRunOver,
              const SpotTapHandlers& handlers);

// For a run whose spot has closed or changed: the button enters the run, which then ends with an awakening.
void ShowEndOfSpotWindow();
void ShowUpdateWindow();

void ShowOldTutorialWindow();  // its button stops the run

bool NeedsMahoushaReleasePopup();
void ShowMahoushaReleasePopup(Callback<> func = {});

}  // namespace Home
