// The server's time, for tables and rules that both the client and the stand-in server use.
#pragma once

#include "core/date_time.h"

namespace Manager {

DateTime ServerNow();  // the store's server clock, unless a FixedServerNow lives on this thread

// Now lies between the two, both included.
inline bool IsNowWithin(DateTime start, DateTime end) {
  const DateTime now = ServerNow();
  return start <= now && now <= end;
}

// The date is set, and strictly before now.
inline bool HasPassed(DateTime date) { return date != DateTime::Min && date < ServerNow(); }

// Makes ServerNow return this time on this thread, so that the server can ask tables without the client's store.
class FixedServerNow {
 public:
  explicit FixedServerNow(DateTime now);
  ~FixedServerNow();
  FixedServerNow(const FixedServerNow&) = delete;

 private:
  std::optional<DateTime> former_;
};

}  // namespace Manager
