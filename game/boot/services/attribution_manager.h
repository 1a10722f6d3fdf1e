// AttributionManager: starts the service that reports which advertisement or link led to an installation.
#pragma once

namespace AttributionManager {
void Initialize();  // call it once, when the program starts
}
