// Operations that lower folders need from upper ones (docs/architecture.md has their order): declared here, and defined
// in the upper folder.
#pragma once

#include <array>

#include "engine/callback.h"
#include "util/ids.h"

class Json;
class Object;
struct ErrorWinInfo;

namespace Features {

// ---- data/
void TakeOverOldTutorialSteps();  // converts the steps that earlier versions stored

// ---- framework/
void ShowBrowserTab(const std::string& address, std::function<void(const std::string& link)> onDeepLink,
                    std::function<void()> onFinished);
void DismissBrowserTab();

// ---- resources/
Object* BlackBox();  // the area of SceneManager::BlackBox; null before there is one

// ---- boot/
void OpenMaintenanceWindow(const std::string& message1, const std::string& message2, const std::string& message3);
void OpenViolationAccountWindow();
void WarnOfWeakDevice();  // the game may run slowly
void PlanStaminaNotifications();
void PlanTrainingAutoNotification();
void PlayTitleVoice();  // on the title

// ---- home/: these do nothing outside the Home scene
std::string HomeScreenName();  // empty outside it
void ChangeHomeScreen(std::string_view name);
void RefreshStaminaGauges();
void ForgetLateDisaster();  // forgets the disaster once its hour is over, in any scene, and updates Home's screens
void OpenStaminaRecovery();
void OpenTpRecovery(Object& parent, Callback<> onRecovered);  // these two in any scene
void OpenMpRecovery(Object& parent, Callback<> onRecovered);

// ---- mission/
void OpenMissionStages(Object& parent);
void OpenDisasterList(Object& parent);
void OpenMissionStart(Object& parent, int party, const std::array<Manager::ItemID, 3>& items);  // the party is saved

// ---- training/
void ShowRemainingDisasters(Object& parent, Callback<> onEnd);  // the player fights, refuses or postpones them

// ---- popup/
void QueuePopups(Json reply, std::string_view key, bool showNow);  // key: that of the reply's request
void EndPopups();                                                  // closes what is shown
void ForgetPopups();                                               // drops the popups that wait

// ---- room/
void OpenWardrobe(Object& parent, Manager::CharaId chara, Callback<Manager::CardId, int> onChosen);

// ---- gacha/
void AllowNextDraw();

// ---- events/
void OpenCollectItemFinishAlert();
void ShowReprintFinish(Object& parent, Callback<> onClosed);  // all rewards of the chosen event are there
ErrorWinInfo DuoBattleFailure();                              // also deletes what is saved of the battle

// ---- minigames/
void SendPendingAprilEdits();

}  // namespace Features
