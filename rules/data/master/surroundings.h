// Surroundings: the functions that tables and rules need from the side that runs them, client or server. The client's
// count on every thread; the server sets its own for each call, on its thread alone, since tests and walks run both
// sides in one process.
#pragma once

#include "core/date_time.h"

namespace Manager {

class OverrideTable;

struct Surroundings {
  std::function<DateTime()> now;
  std::function<const OverrideTable&()> overrides;

  // Faults of the master data. Without a row the player can't go on; the others are for developers.
  std::function<void(std::string_view errNum)> reportMissingRow;
  std::function<void(const std::string& text)> displayLog, openErrorWindow;
};

const Surroundings& CurrentSurroundings();  // throws where nobody has set any

// The surroundings of every thread that has none of its own. The client has one variable of this kind.
struct ClientsSurroundings {
  explicit ClientsSurroundings(Surroundings surroundings);
};

// The surroundings of this thread while the object lives.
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
