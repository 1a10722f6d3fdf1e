// The player's progress in the duo-battle event, in which pairs of characters fight.
#pragma once

class Json;

namespace Manager {

struct EventDevereruEventInfo {
  EventDevereruEventInfo() = default;
  explicit EventDevereruEventInfo(const Json& event_data);

  int devereru_duo_level = 0, devereru_duo_exp = 0;
  bool devereru_start_flag = false;  // whether a battle has been paid for, and not finished
};

// What a battle has earned.
struct EventDevereruResultInfo {
  EventDevereruResultInfo() = default;
  explicit EventDevereruResultInfo(const Json& reply);  // also updates the store's items and the record above

  int BeforeUserExp = 0, AfterUserExp = 0;
  int BeforeUserPoint = 0, AfterUserPoint = 0;  // event points; 0 if the battle brought none
  int AfterDuoLevel = 0;
};

}  // namespace Manager
