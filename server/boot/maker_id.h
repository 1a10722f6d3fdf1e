// The maker's account service, the "dedo ID": a player links the game to an account there, takes it over to another
// device with it, and buys in the maker's own store. Its pages lie in content/html/account/. They hold no session: mail
// address and password come with every request.
#pragma once

#include "server/base/call.h"

namespace Server {

struct MakerId {
  static constexpr auto savedAs = "maker_id";
  bool isLinked = false;
  // When something has arrived from the web store, a running game gets this status in place of replies, until it has
  // told the player, who then starts the game anew.
  Status pendingStatus = Ok;
  std::set<std::string> usedCodes;  // the serial codes that the player has redeemed
  MemberList<&MakerId::isLinked, &MakerId::pendingStatus, &MakerId::usedCodes> members;
};

void RequireNoStoreNews(const Call& call);  // refuses the call with pendingStatus, unless that is Ok

}  // namespace Server
