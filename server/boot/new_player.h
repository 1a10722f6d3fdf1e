// How players come to be.
#pragma once

#include "server/base/call.h"

namespace Server {

Player& AddNewPlayer(const Call& call, const std::string& did);                          // somebody who signs up
Player& AddPrepared(const Call& call, const std::string& name, const std::string& did);  // see When::Prepare

std::string NewCode(std::string_view letters, size_t length);  // that can't be guessed

}  // namespace Server
