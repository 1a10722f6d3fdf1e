// Dialogs that several screens show.
#pragma once

#include "engine/task.h"

namespace WindowsUtil {

void ShowTPNotEnoughWin();
void ShowTrainingAutoDoingNotMoveWin();
void ShowDataUpdateErrorWin();
Task<> ShowTrainingAutoReleasePopup();  // until the player has closed it

}  // namespace WindowsUtil

namespace BuyWin {

void OpenBuyWin(std::function<void()> callback = {}, bool hasWarningCode = false);  // true: the cards didn't all fit
void OpenBuyWinGoToPhonograph(std::function<void()> func1, std::function<void()> func2);
void OpenBuyWinGoToPhonographWithGrayOut(std::function<void()> callback, bool hasMask);

}  // namespace BuyWin

namespace CampaignConfirmWin {
void OpenCampaignEndWin(std::function<void()> callback = {});
}

// What the player has to do before a feature opens.
namespace ReleaseConditionWin {

void OpenPhonographConditionWin();
void OpenCardGrowConfirmWin();
void OpenMiniConfirmWin();
void OpenCookConfirmWin();
void OpenMagicalHouseConfirmWin();
void OpenItemSynthesisConfirmWin();

}  // namespace ReleaseConditionWin
