// The leagues of battles: the sage league of each week, the practice winners' of each month, and those of the limited
// campaigns. Missions and the training ground feed the same sage league.
#pragma once

#include "server/items/paid.h"

namespace Server {

struct League {
  int rank = 0;  // 0 before the period's first battle
  int point = 0;
  int highest = 0;  // the highest rank of all periods
  DateTime period;  // the start of the league's period
  Paid paid;        // the rewards for reaching ranks for the first time
  MemberList<&League::rank, &League::point, &League::highest, &League::period, &League::paid> members;
};

struct Leagues {
  static constexpr auto savedAs = "leagues";
  League sage, winner;
  std::map<int, League> events;  // by the event league's id
  MemberList<&Leagues::sage, &Leagues::winner, &Leagues::events> members;
};
extern template const SavedState savedState<Leagues>;

struct BattleHabit {
  static constexpr auto savedAs = "battle_habit";
  DateTime day;
  int wins = 0;       // on that day, in the training ground and against disasters
  int winsInRow = 0;  // up to now, in the training ground
  MemberList<&BattleHabit::day, &BattleHabit::wins, &BattleHabit::winsInRow> members;
};
extern template const SavedState savedState<BattleHabit>;

// Adds the points of a battle, `base` and `bonus`, and grants the rewards of ranks that are reached for the first time.
// Returns the members that all leagues have in a reply, from "before_league_rank" to "first_reward_group_ids". The
// caller adds a member for each of its bonuses.
Json GainSagePoints(Call& call, int base, int bonus);
int CountDailyWin(Call& call);  // returns the victory's bonus in the sage league, which only a day's first ones have
Json GainWinnerPoints(Call& call, int base, int bonus);
Json GainEventPoints(Call& call, int eventLeagueId, int base, int bonus);

}  // namespace Server
