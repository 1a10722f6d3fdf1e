#include "boot/services/crash_report_manager.h"

#include <set>

#include "engine/guard.h"
#include "util/platform/device.h"
#include "util/storage/identity.h"

// Once for each message: an update that throws does so in every frame.
static void ReportCaught(const std::exception& error) {
  static std::set<std::string> reported;
  if (reported.insert(error.what()).second) Device().ReportException(error);
}

void CrashReportManager::Initialize() {
  SetCaughtReporter(ReportCaught);
  Device().ReportUncaughtExceptions();
  Device().SubscribeToMessages("event_topic");
  SetCrashReportUserId();
}

void CrashReportManager::SetCrashReportUserId() {
  if (!Util::Uid().empty()) Device().SetCrashKey("User", Util::Uid());
}
