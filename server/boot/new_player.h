// Creates players.
#pragma once

#include "server/base/call.h"
#include "server/base/players.h"

namespace Server {

Player& AddNewPlayer(const Call& call, const std::string& did);                          // somebody who signs up
Player& AddPrepared(const Call& call, const std::string& name, const std::string& did);  // see When::Prepare

DateTime LastLoginOf(const Call& call);  // always a recent day for players that the server makes up

// The players with this friend id, welcome code or part of a name (`sign` says which), without the player who asks.
std::vector<Player*> FindOthers(const Call& call, Players::Sign sign, const std::string& text);

std::string NewCode(std::string_view letters, size_t length);  // a random code that can't be guessed
std::string CodeFrom(std::string_view typed);                  // a typed code, trimmed and in capitals

}  // namespace Server
