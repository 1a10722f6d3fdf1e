// CrashReportManager: starts crash reports and push notifications, and tells the crash reports who the player is.
#pragma once

namespace CrashReportManager {

void Initialize();  // call it once, when the program starts

// Call it whenever the account changes. The reports never contain the device id: whoever knows it can log in as this
// player.
void SetCrashReportUserId();

}  // namespace CrashReportManager
