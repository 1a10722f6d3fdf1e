#include "boot/services/attribution_manager.h"

#include "util/platform/device.h"
#include "util/servers/build_settings.h"
#include "util/servers/environment.h"

void AttributionManager::Initialize() {
  const char* const app = Util::IsProduct() ? "ATTRIBUTION_APP_ID" : "ATTRIBUTION_APP_ID_TEST";
  Device().StartAttribution(Util::BuildSetting("ATTRIBUTION_KEY"), Util::BuildSetting(app), Util::IsDebug());
}
