// What a client reports of a finished run. It has played the run by itself, so all that can be checked is.
#pragma once

#include "data/caulis/dungeon_run.h"
#include "server/caulis/caulis.h"

namespace Server {

struct RunReport {
  std::vector<CaulisDungeonProcessData::RoomDetail> rooms;  // one of each phase
  std::vector<int> lastHps;
  std::optional<CaulisBeastBlessingType> blessing;  // taken in this run
  int partyPower = 0, skillBonus = 0, damage = 0;
  Json battles;  // as clients read them
};

RunReport ReadRunReport(const Call& call, const CaulisRun& run);  // refuses what no run can have brought

}  // namespace Server
