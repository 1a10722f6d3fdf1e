// How a call fails.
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

Json ReplyWith(Status status);  // the reply that tells a client this status

}  // namespace Server
