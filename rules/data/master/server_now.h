// The server's time, for tables and rules that client and server share.
#pragma once

#include "data/master/surroundings.h"

namespace Manager {

inline DateTime ServerNow() { return CurrentSurroundings().now(); }  // on the client, the store's server clock

// Whether now is between the two dates, both inclusive.
inline bool IsNowWithin(DateTime start, DateTime end) {
  const DateTime now = ServerNow();
  return start <= now && now <= end;
}

// Whether the date is set, and before now.
inline bool HasPassed(DateTime date) { return date != DateTime::Min && date < ServerNow(); }

// As long as the object exists, ServerNow returns this time on this thread.
class FixedServerNow : OwnSurroundings {
 public:
  explicit FixedServerNow(DateTime now);
};

}  // namespace Manager
