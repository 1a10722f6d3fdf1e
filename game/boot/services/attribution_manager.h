// AttributionManager: starts the service that tells the makers from where an installation came.
#pragma once

namespace AttributionManager {
void Initialize();  // once, at the start
}
