// Whether the client knows what the server knows.
#pragma once

namespace Server {
class Call;
}

namespace Walks {

// Returns how the store's items, cards, TP and rank differ from those of the call's player; "" if they don't.
std::string CompareStore(Server::Call& call);

}  // namespace Walks
