// How a call fails, and what becomes of a report that brings too much.
#pragma once

#include "core/json.h"
#include "net/status.h"

namespace Server {

using Manager::Status;
using enum Manager::Status;

// Thrown to answer with an error status. The reason goes to the log; nothing of the call is saved.
struct Refusal {
  std::string reason;
  Status status = Failed;
};

inline void Require(bool isSo, std::string_view otherwise, Status status = Failed) {
  if (!isSo) throw Refusal{std::string(otherwise), status};
}

// What counts of a number that a client has reached by itself: `most`, by today's content, which may have changed on
// the way. The rest is cut with a warning, as the player has played for it honestly. A negative number refuses the
// call.
int AtMost(int most, int reported, std::string_view what);

Json ReplyWith(Status status);  // the reply that tells a client this status

}  // namespace Server
