#include "boot/services/crash_report_manager.h"

#include <set>

#include "engine/guard.h"
#include "util/debug.h"
#include "util/platform/device.h"
#include "util/storage/identity.h"

// Reports each message only once, since an update that throws does so in every frame.
static void ReportCaught(const std::exception& error) {
  // Outlives accounts: the program's faults.
  static std::set<std::string> reported;
  if (reported.insert(error.what()).second) Device().ReportException(error);
}

static void OnMessageReceived(const std::string& sender, const std::string& messageId) {
  Debug::Log("From: " + sender);
  Debug::Log("Message ID: " + messageId);
}

// Logs only the beginning of the token: whoever knows all of it can send messages to this device.
static void OnTokenReceived(const std::string& token) {
  Debug::Log("Received Registration Token: " + token.substr(0, 6) + "…");
}

void CrashReportManager::Initialize() {
  SetCaughtReporter(ReportCaught);
  Device().ReportUncaughtExceptions();
  Device().ListenToMessages({OnMessageReceived, OnTokenReceived});
  Device().SubscribeToMessages("event_topic");
  SetCrashReportUserId();
}

void CrashReportManager::SetCrashReportUserId() {
  if (!Util::Uid().empty()) Device().SetCrashKey("User", Util::Uid());
}
