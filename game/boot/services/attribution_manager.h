// AttributionManager: starts the service that reports from where an installation came.
#pragma once

namespace AttributionManager {
void Initialize();  // once, at the start
}
