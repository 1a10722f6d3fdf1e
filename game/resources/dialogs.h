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

// hasWarningCode: some cards didn't fit, and are in the present box.
void OpenBuyWin(Callback<> callback = {}, bool hasWarningCode = false);
// These two also offer to go to the phonograph. func1 runs when the player closes the dialog; func2 or `callback` runs
// when they accept. hasMask: the button for it is greyed out.
void OpenBuyWinGoToPhonograph(Callback<> func1, Callback<> func2);
void OpenBuyWinGoToPhonographWithGrayOut(Callback<> callback, bool hasMask);

}  // namespace BuyWin

namespace CampaignConfirmWin {
void OpenCampaignEndWin(Callback<> callback = {});
}

// These tell the player what to do before a feature opens.
namespace ReleaseConditionWin {

// A text for conditions that name the training tutorial: how to get there. Empty once it is done.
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
