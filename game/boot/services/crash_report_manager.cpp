#include "boot/services/crash_report_manager.h"

#include "util/device.h"
#include "util/identity.h"

void CrashReportManager::Initialize() {
  Device().ReportUncaughtExceptions();
  Device().SubscribeToMessages("event_topic");
  SetCrashReportUserId();
}

void CrashReportManager::SetCrashReportUserId() {
  if (!Util::Uid().empty()) Device().SetCrashKey("User", Util::Uid());
}
