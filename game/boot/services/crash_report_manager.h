// CrashReportManager: what crash reports say of the player, and the news that the makers push to all devices.
#pragma once

namespace CrashReportManager {

void Initialize();  // once, at the start

// Whenever the account changes. The device's id stays out of the reports: whoever knows it can play as this player.
void SetCrashReportUserId();

}  // namespace CrashReportManager
