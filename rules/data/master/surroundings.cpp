/*
 * Finds the surroundings for the calling thread: its own while an OwnSurroundings lives there,
 * otherwise the client's. An empty client's now counts as unset and leads to the throw.
 */
#include "data/master/surroundings.h"

namespace Manager {

static Surroundings& Clients() {
  // Outlives accounts: the client's whole life long.
  static Surroundings clients;
  return clients;
}
static thread_local const Surroundings* own = nullptr;

const Surroundings& CurrentSurroundings() {
  if (own) return *own;
  return Clients().now ? Clients() : throw std::logic_error("a rule runs on neither side, client or server");
}

ClientsSurroundings::ClientsSurroundings(Surroundings surroundings) { Clients() = std::move(surroundings); }

// Nested objects form a chain through former_, so they must end in reverse order, on the thread
// that made them.
OwnSurroundings::OwnSurroundings(Surroundings surroundings)
    : surroundings_(std::move(surroundings)), former_(std::exchange(own, &surroundings_)) {}
OwnSurroundings::~OwnSurroundings() { own = former_; }

}  // namespace Manager
