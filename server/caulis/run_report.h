// A client's report of a finished run. The client played the run by itself, so the server checks the way through the
// map that the run has begun with. Treasures and damage count for at most what today's content allows.
#pragma once

#include "data/caulis/dungeon_report.h"
#include "server/caulis/caulis.h"

namespace Server {

struct RunReport {
  std::vector<CaulisRoomDetail> rooms;              // one room for each phase
  std::vector<int> lastHps;                         // of the party, at the run's end
  std::optional<CaulisBeastBlessingType> blessing;  // taken in this run
  int partyPower = 0, skillBonus = 0, damage = 0;
  Json battles;  // as clients read them
};

CaulisTerms TermsOf(const Call& call, const CaulisRun& run);  // today's, unless the run has its own
RunReport ReadRunReport(const Call& call, const CaulisRun& run, const CaulisTerms& terms);

}  // namespace Server
