// How a task sends a request and waits for its reply:
//
//   if (!co_await PostAndWait(HomeApi())) co_return;
//
// When the request isn't sent, because the player has to return to the title or to download files first, the task goes
// no further and ends with its screen. Only a task that must go on even then takes ApiManager::PostAsync.
#pragma once

#include "engine/task.h"
#include "net/iapi.h"

namespace Manager {

Task<bool> PostAndWait(ApiRecord request);  // true on success

}  // namespace Manager
