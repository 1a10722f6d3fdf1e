#pragma once

#include "core/http.h"
#include "engine/task.h"

namespace Manager {

// Requests a file from the content network until it answers. The answer may be that there is no such file. Returns null
// if the player gives up, and the failed request if the file isn't needed any more.
Task<std::shared_ptr<HttpRequest>> RequestContent(std::string address, std::function<void(float)> showProgress,
                                                  std::function<bool()> isNeeded);

bool HasNoSuchFile(const HttpRequest& reply);

}  // namespace Manager
