// Operations that lower folders need from upper ones. docs/architecture.md has the order of the folders.
#pragma once

#include <array>

#include "engine/callback.h"
#include "util/ids.h"

class Json;
class Object;
struct ErrorWinInfo;

namespace Features {

// ---- defined in data/
void TakeOverOldTutorialSteps();  // converts the tutorial's progress that earlier versions stored

// ---- defined in framework/
void ShowBrowserTab(const std::string& address, std::function<void(const std::string& link)> onDeepLink,
                    std::function<void()> onFinished);
void DismissBrowserTab();

// ---- defined in resources/
Object* BlackBox();  // the area for scenes (SceneManager::BlackBox); null before the managers exist

// ---- defined in boot/
// The messages are shown one below the other.
void OpenMaintenanceWindow(const std::string& message1, const std::string& message2, const std::string& message3);
void OpenViolationAccountWindow();
void WarnOfWeakDevice();  // tells the player that the game may run slowly on this device
void PlayTitleVoice();    // plays a character's greeting; does nothing outside the title scene

// ---- defined in shell/: outside the Home scene these do nothing
std::string HomeScreenName();  // the name of Home's open tab or screen; empty outside Home
void ChangeHomeScreen(std::string_view name);
void RefreshStaminaGauges();
void OpenStaminaRecovery();

// ---- defined in home/
// Removes the disaster that the player met, once its time is over, and updates Home's screens if they are open.
void ForgetLateDisaster();
// These two open their windows in any scene. onRecovered runs when the player has restored some TP or MP.
void OpenTpRecovery(Object& parent, Callback<> onRecovered);
void OpenMpRecovery(Object& parent, Callback<> onRecovered);

// ---- defined in mission/
void OpenMissionStages(Object& parent);
void OpenDisasterList(Object& parent);
// Opens the choice of a rival, or the confirmation before a disaster. `party` is the number of a party that the server
// has saved.
void OpenMissionStart(Object& parent, int party, const std::array<Manager::ItemID, 3>& items);

// ---- defined in training/
// Shows the disasters that automatic trainings have met, one after another: the player fights, refuses or postpones
// each.
void ShowRemainingDisasters(Object& parent, Callback<> onEnd);

// ---- defined in popup/
// Queues the popups that a reply announces. `key` is the idempotency key of its request. showNow: also begins to
// show what is queued.
void QueuePopups(Json reply, std::string_view key, bool showNow);
void EndPopups();     // closes the popup that is shown
void ForgetPopups();  // drops the popups that wait

// ---- defined in room/
// onChosen gets the card whose clothes the player has chosen, and 0; or CardId::none, and the id of a costume.
void OpenWardrobe(Object& parent, Manager::CharaId chara, Callback<Manager::CardId, int> onChosen);

// ---- defined in gacha/
void AllowNextDraw();  // unlocks the draw buttons after a failed draw

// ---- defined in events/
// Tells that the campaign in which all players collect an item has ended, and leads to Home.
void OpenCollectItemFinishAlert();
// Tells that the player has all rewards of the chosen reprint.
void ShowReprintFinish(Object& parent, Callback<> onClosed);
ErrorWinInfo DuoBattleFailure();  // returns the dialog for a failed battle in pairs, and deletes the saved battle

// ---- defined in minigames/
void SendPendingAprilEdits();  // sends the server what the player has changed in the April game

}  // namespace Features
