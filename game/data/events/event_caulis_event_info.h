// EventCaulisEventInfo: how the player stands in the event with the tower.
#pragma once

#include "core/date_time.h"

namespace Manager {

struct CaulisExploreSlotFinishTimeInfo {
  int slot_id = 0;  // from 1
  DateTime finish_time;
};

struct EventCaulisEventInfo {
  std::vector<CaulisExploreSlotFinishTimeInfo> caulis_explore_slot_finish_time;  // of explorations not yet collected
};

}  // namespace Manager
