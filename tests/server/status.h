// Tests read statuses where clients do: as numbers in replies.
#pragma once

#include "net/status.h"

namespace Manager {

inline bool operator==(int number, Status status) { return number == int(status); }
inline void PrintTo(Status status, std::ostream* out) { *out << int(status); }

}  // namespace Manager
