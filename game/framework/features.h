// What the shared folders (util, framework, net, data, resources) need of the features. They include nothing from a
// feature's folder, which tools/check-layers checks: an operation is declared here, and the feature defines it.
#pragma once

class Json;
struct ErrorWinInfo;

namespace Features {

// ---- boot/
void OpenMaintenanceWindow(const std::string& message1, const std::string& message2, const std::string& message3);
void OpenViolationAccountWindow();
void PlanStaminaNotifications();
void PlanTrainingAutoNotification();

// ---- home/: these do nothing outside the Home scene
std::string HomeScreenName();  // empty outside it
void ChangeHomeScreen(std::string_view name);
void RefreshStaminaGauges();
void OpenStaminaRecovery();

// ---- popup/
void QueuePopups(Json reply, bool showNow);

// ---- gacha/
void AllowNextDraw();

// ---- events/
void OpenCollectItemFinishAlert();
ErrorWinInfo DuoBattleFailure(int statusCode);  // also deletes what is saved of the battle

// ---- minigames/
void SendPendingAprilEdits();

}  // namespace Features
