// How players come to be.
#pragma once

#include "server/base/call.h"
#include "server/base/players.h"

namespace Server {

Player& AddNewPlayer(const Call& call, const std::string& did);                          // somebody who signs up
Player& AddPrepared(const Call& call, const std::string& name, const std::string& did);  // see When::Prepare

DateTime LastLoginOf(const Call& call);  // that of a seeded player follows the clock

// Who bears this sign, however many players there are; never the player who asks.
std::vector<Player*> FindOthers(const Call& call, Players::Sign sign, const std::string& text);

std::string NewCode(std::string_view letters, size_t length);  // that can't be guessed
std::string CodeFrom(std::string_view typed);                  // in any letter case, or with blanks around it

}  // namespace Server
