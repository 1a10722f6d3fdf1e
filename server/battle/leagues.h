// The leagues of battles: the sage league of each week, the practice winners' of each month, and those of the limited
// campaigns. Missions and the training ground feed the same sage league.
#pragma once

#include "server/base/call.h"

namespace Server {

struct League {
  int rank = 0;  // 0 before the period's first battle
  int point = 0;
  int highest = 0;  // ever
  DateTime period;  // the start of the league's period
  MemberList<&League::rank, &League::point, &League::highest, &League::period> members;
};

struct Leagues {
  static constexpr auto savedAs = "leagues";
  League sage, winner;
  std::map<int, League> events;  // by event league
  MemberList<&Leagues::sage, &Leagues::winner, &Leagues::events> members;
};

// Adds the points of a battle, grants the rewards of ranks that are reached for the first time, and returns what all
// leagues' changes have in common: "before_league_rank" to "first_reward_group_ids". The caller adds its bonuses'
// members; bonus is their sum.
Json GainSagePoints(Call& call, int base, int bonus);
Json GainWinnerPoints(Call& call, int base, int bonus);
Json GainEventPoints(Call& call, int eventLeagueId, int base, int bonus);

}  // namespace Server
