#pragma once

#include "core/http.h"
#include "engine/task.h"

namespace Manager {

// Asks the content network until it answers or the player gives up, which gives null. The answer may be that there is
// no such file.
Task<std::shared_ptr<HttpRequest>> RequestContent(std::string address, std::function<void(float)> showProgress);

bool HasNoSuchFile(const HttpRequest& reply);

}  // namespace Manager
