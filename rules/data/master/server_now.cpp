/*
 * Builds surroundings that differ from the current ones only in their clock, which stands still.
 */
#include "data/master/server_now.h"

namespace Manager {

static Surroundings At(DateTime now) {
  Surroundings surroundings = CurrentSurroundings();
  surroundings.now = [now] { return now; };
  return surroundings;
}

FixedServerNow::FixedServerNow(DateTime now) : OwnSurroundings(At(now)) {}

}  // namespace Manager
