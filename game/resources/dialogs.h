// Dialogs that several screens show.
#pragma once

#include "engine/callback.h"
#include "engine/task.h"

namespace WindowsUtil {

void ShowTPNotEnoughWin();
void ShowTrainingAutoDoingNotMoveWin();
void ShowDataUpdateErrorWin();
Task<> ShowTrainingAutoReleasePopup();  // ends when the player has closed it

}  // namespace WindowsUtil

namespace BuyWin {

// Tells that a purchase has succeeded. hasWarningCode: tells instead that some cards didn't fit, and went to the
// present box.
void OpenBuyWin(Callback<> callback = {}, bool hasWarningCode = false);
// Tell that a purchase has succeeded, and offer to go to the phonograph. func1 runs when the player closes the dialog;
// func2 or `callback` runs when they want to go there. hasMask: the button that leads there is greyed out.
void OpenBuyWinGoToPhonograph(Callback<> func1, Callback<> func2);
void OpenBuyWinGoToPhonographWithGrayOut(Callback<> callback, bool hasMask);

}  // namespace BuyWin

namespace CampaignConfirmWin {
void OpenCampaignEndWin(Callback<> callback = {});
}

// Dialogs that tell the player what to do before a feature opens.
namespace ReleaseConditionWin {

// Returns a text that says how to start the training tutorial, to append to a condition that asks for it. Empty once
// the tutorial is done.
std::string WayToTraining();

void OpenPhonographConditionWin();
void OpenCardGrowConfirmWin();
void OpenMiniConfirmWin();
void OpenTrialConditionWin();
void OpenLimitedStageConditionWin(bool hasPractised);  // hasPractised: leaves practice out of the conditions
void OpenCookConfirmWin();
void OpenMagicalHouseConfirmWin();
void OpenItemSynthesisConfirmWin();

}  // namespace ReleaseConditionWin
