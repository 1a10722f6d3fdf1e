// The player's rank, TP (which training runs cost), MP (which battles cost) and holding limits.
#pragma once

#include "server/base/call.h"

namespace Server {

// Points that come back by the clock.
struct Stamina {
  int points = 0;
  int full = 0;    // the clock fills it up to here; items may go beyond
  DateTime since;  // when the time for the next point began
  MemberList<&Stamina::points, &Stamina::full, &Stamina::since> members;

  void Recover(DateTime now, int minutesAPoint);
  DateTime NextPoint(int minutesAPoint) const;  // DateTime::Min while it is full
};

struct Params {
  static constexpr auto savedAs = "params";
  int rank = 1, rankExp = 0;
  Stamina tp, mp;
  int maxCards = 0, maxCharacters = 0;
  // The global sheet's part of tp.full and these two. Earlier builds saved none, and their sheet had these.
  int usualTp = 50, usualCards = 200, usualCharacters = 100;
  int followers = 0, finishedRuns = 0, rivalBattles = 0;
  MemberList<&Params::rank, &Params::rankExp, &Params::tp, &Params::mp, &Params::maxCards, &Params::maxCharacters,
             &Params::usualTp, &Params::usualCards, &Params::usualCharacters, &Params::followers, &Params::finishedRuns,
             &Params::rivalBattles>
      members;
};
extern template const SavedState savedState<Params>;

Params& RenewParams(Call& call);  // recovers TP and MP up to now
Json ParamsReply(Call& call);     // what clients read as "params" or "user_params"

// These four also reply "user_params".
void AddTp(Call& call, int count);  // up to the cap of the global sheet
void AddMp(Call& call, int count);
void AddTpMaximum(Call& call, int count);
void AddRankExp(Call& call, int exp);  // a rank-up adds full TP and MP
// The house's day, the 20th of each month, raises what runs and battles bring for the rank and the sage's league.
float HouseDayRate(DateTime when);                    // 1 on any other day
int EarnRankExp(Call& call, int exp, DateTime when);  // returns the raised experience, and replies the rate

}  // namespace Server
