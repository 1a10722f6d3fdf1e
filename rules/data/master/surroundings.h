// Surroundings: functions that tables and rules need, and that client and server implement differently. The client's
// apply to all threads. The server sets its own for the thread that handles a call, since tests and walks run both
// sides in one process.
#pragma once

#include "core/date_time.h"

namespace Manager {

class OverrideTable;

struct Surroundings {
  std::function<DateTime()> now;
  std::function<const OverrideTable&()> overrides;

  // These report faults of the master data. reportMissingRow shows the player an error, after which they can't go on;
  // the others only inform developers. errNum: the number by which the error window names the fault.
  std::function<void(std::string_view errNum)> reportMissingRow;
  std::function<void(const std::string& text)> displayLog, openErrorWindow;
};

const Surroundings& CurrentSurroundings();  // throws if neither side has set any

// Sets the surroundings of all threads that have none of their own. The client has one static variable of this type.
struct ClientsSurroundings {
  explicit ClientsSurroundings(Surroundings surroundings);
};

// Sets the surroundings of this thread as long as the object exists.
class OwnSurroundings {
 public:
  explicit OwnSurroundings(Surroundings surroundings);
  ~OwnSurroundings();
  OwnSurroundings(const OwnSurroundings&) = delete;

 private:
  const Surroundings surroundings_;
  const Surroundings* former_;
};

inline const OverrideTable& Overrides() { return CurrentSurroundings().overrides(); }
inline void ReportMissingRow(std::string_view errNum) { CurrentSurroundings().reportMissingRow(errNum); }

}  // namespace Manager
