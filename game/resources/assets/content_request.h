#pragma once

#include "core/http.h"
#include "engine/task.h"

namespace Manager {

// Asks the content network until it answers or the player gives up, which gives null. The answer may be that there is
// no such file. Nobody is asked about a file that isn't needed any more: the failed request is the answer.
Task<std::shared_ptr<HttpRequest>> RequestContent(std::string address, std::function<void(float)> showProgress,
                                                  std::function<bool()> isNeeded);

bool HasNoSuchFile(const HttpRequest& reply);

}  // namespace Manager
