/*
 * Starts the platform's attribution service with values from the build settings, and writes the
 * results it reports to the log.
 */
#include "boot/services/attribution_manager.h"

#include "util/debug.h"
#include "util/platform/device.h"
#include "util/servers/build_settings.h"
#include "util/servers/environment.h"

static void OnConversion(DeviceServices::Conversion conversion, const std::string& payload) {
  // Indexed by the value of Conversion, so the order must match that enum, and a new value needs a
  // name here.
  constexpr const char* names[] = {"conversion data", "no conversion data", "opened by a link", "not opened by a link"};
  Debug::Log(fmt::format("install attribution, {}: {}", names[size_t(conversion)], payload));
}

void AttributionManager::Initialize() {
  // This picks the name of a setting, not the id itself; BuildSetting looks that up.
  const char* const app = Util::IsProduct() ? "ATTRIBUTION_APP_ID" : "ATTRIBUTION_APP_ID_TEST";
  Device().StartAttribution(Util::BuildSetting("ATTRIBUTION_KEY"), Util::BuildSetting(app), Util::IsDebug(),
                            OnConversion);
}
