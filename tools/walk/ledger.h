// The ledger: how far a player has come, by the server's state.
#pragma once

#include "tools/walk/walk.h"

namespace Server {
class Call;
}

namespace Walks {

// Returns all entries in a line. The words are pairs such as "rank 4..6" or "stones 50..": it throws when an entry
// lies outside its range.
std::string CheckLedger(Server::Call& call, Walk::Words ranges);

}  // namespace Walks
