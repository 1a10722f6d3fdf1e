// The maker's account service, the "dedo ID": a player links the game to an account there, takes it over to another
// device with it, and buys in the maker's own store. Its pages lie in content/html/account/. They hold no session: mail
// address and password come with every request.
#pragma once

#include "server/base/call.h"

namespace Server {

struct MakerId {
  static constexpr auto savedAs = "maker_id";
  bool isLinked = false;
  Status pendingStatus = Ok;  // a running game gets this until it has told the player, who then starts it anew
  std::set<std::string> usedCodes;
  MemberList<&MakerId::isLinked, &MakerId::pendingStatus, &MakerId::usedCodes> members;
};

void RequireNoStoreNews(const Call& call);  // refuses the call with that status

}  // namespace Server
