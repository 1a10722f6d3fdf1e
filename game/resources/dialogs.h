// Dialogs that several screens show.
#pragma once

#include "engine/callback.h"
#include "engine/task.h"

namespace WindowsUtil {

void ShowTPNotEnoughWin();
void ShowTrainingAutoDoingNotMoveWin();
void ShowDataUpdateErrorWin();
Task<> ShowTrainingAutoReleasePopup();  // until the player has closed it

}  // namespace WindowsUtil

namespace BuyWin {

void OpenBuyWin(Callback<> callback = {}, bool hasWarningCode = false);  // true: the cards didn't all fit
void OpenBuyWinGoToPhonograph(Callback<> func1, Callback<> func2);
void OpenBuyWinGoToPhonographWithGrayOut(Callback<> callback, bool hasMask);

}  // namespace BuyWin

namespace CampaignConfirmWin {
void OpenCampaignEndWin(Callback<> callback = {});
}

// Tells the player what to do before a feature opens.
namespace ReleaseConditionWin {

std::string WayToTraining();  // a line for below conditions that name the training tutorial, until it is done

void OpenPhonographConditionWin();
void OpenCardGrowConfirmWin();
void OpenMiniConfirmWin();
void OpenTrialConditionWin();
void OpenLimitedStageConditionWin(bool hasPractised);
void OpenCookConfirmWin();
void OpenMagicalHouseConfirmWin();
void OpenItemSynthesisConfirmWin();

}  // namespace ReleaseConditionWin
