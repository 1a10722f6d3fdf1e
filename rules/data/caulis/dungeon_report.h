// The log of a run in an ordeal room, which the client sends to the server.
#pragma once

#include "data/caulis/caulis_ids.h"

namespace Manager {

// What happened in the room that the party took in one phase of the map. Members of events that didn't happen are
// unset.
struct CaulisRoomDetail {
  int phase_id = 0, space_no = 0;
  CaulisRoomType quest_type{};
  std::optional<int> treasure_type;   // 1: a treasure, 2: a trap
  std::optional<int> drop_n, drop_r;  // the number of normal and of rare treasures
  std::optional<int> disaster_rank;
  std::optional<int> beast_interaction_no;     // the row of CaulisQuestBeastInteractionTable that was drawn
  std::optional<int> drop_rarity_beast_skill;  // the rarity of a treasure that the beast found: see CaulisDropGroup

  void AddTreasureData(bool isTresure, bool isRare) {
    treasure_type = isTresure ? 1 : 2;
    if (!isTresure) return;
    std::optional<int>& count = isRare ? drop_r : drop_n;
    count = count.value_or(0) + 1;
  }
};

}  // namespace Manager
