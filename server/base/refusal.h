// How a call fails.
#pragma once

namespace Server {

// The statuses that the base uses. A feature names its own, such as 20022, where it throws them.
enum Status {
  Ok = 0,
  MovedToOtherDevice = 10007,
  SaleIsOver = 10020,
  ItemExpired = 10027,
  Failed = 20019,  // the client shows "it didn't work" and returns to Home
  WrongInput = 30001,
  Maintenance = 90000,
  NewFiles = 90002,
  UnknownPlayer = 90006,
};

// Thrown to answer with an error status. The reason goes to the log; nothing of the call is saved.
struct Refusal {
  std::string reason;
  int status = Failed;
};

inline void Require(bool isSo, std::string_view otherwise, int status = Failed) {
  if (!isSo) throw Refusal{std::string(otherwise), status};
}

}  // namespace Server
