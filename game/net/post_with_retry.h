// ApiManager::Post for tasks that go on only after a success.
#pragma once

#include "engine/task.h"
#include "net/iapi.h"

namespace Manager {

// True on success. It never ends when the request isn't sent, since a dialog then leads out of the scene.
Task<bool> PostWithRetry(ApiRecord request);

}  // namespace Manager
