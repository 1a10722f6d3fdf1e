// The notices of the windows in which a spot is chosen.
#pragma once

#include "engine/callback.h"

namespace Home {

void ResumeRun();  // a run that can't be resumed is a fatal error

// Their button leads into the run, which then ends with an awakening.
void ShowEndOfSpotWindow();
void ShowUpdateWindow();

void ShowOldTutorialWindow();  // its button stops the run
void ShowEventFinishedWindow(Callback<> redraw);

bool NeedsMahoushaReleasePopup();
void ShowMahoushaReleasePopup(Callback<> func = {});

}  // namespace Home
