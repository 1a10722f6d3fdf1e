// The server's time, for tables and rules that both sides use.
#pragma once

#include "data/master/surroundings.h"

namespace Manager {

inline DateTime ServerNow() { return CurrentSurroundings().now(); }  // on the client, the store's server clock

// Now lies between the two, both included.
inline bool IsNowWithin(DateTime start, DateTime end) {
  const DateTime now = ServerNow();
  return start <= now && now <= end;
}

// The date is set, and strictly before now.
inline bool HasPassed(DateTime date) { return date != DateTime::Min && date < ServerNow(); }

// Makes ServerNow return this time on this thread.
class FixedServerNow : OwnSurroundings {
 public:
  explicit FixedServerNow(DateTime now);
};

}  // namespace Manager
