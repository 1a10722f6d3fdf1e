// Where the player stands in the leagues, and what a battle changes there.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/battle/league_tables.h"

class Json;

namespace Manager {

// ---- where the player stands, as the last home reply says

struct LeagueStanding {
  LeagueStanding() = default;
  explicit LeagueStanding(const Json& league);

  int current_league_rank = 0, current_league_point = 0;
  int next_league_point = 0;  // the points at which the next rank begins
  int highest_rank_ever = 0;
  DateTime league_end_time;
  int last_league_rank = 0;  // the rank at the end of the last period; 0 once it has been announced
};
struct SageLeague : LeagueStanding {
  using LeagueStanding::LeagueStanding;
};
struct PracticeWinner : LeagueStanding {
  using LeagueStanding::LeagueStanding;
};

struct EventLeague {  // the player's standing in each event league
  struct LeagueData {
    int CurrentLeagueRank = 0, CurrentLeaguePoint = 0;
  };

  EventLeague() = default;
  explicit EventLeague(const Json& user);
  int GetCurrentLeagueRank(int league) const { return leagues.Get(league).CurrentLeagueRank; }
  int GetCurrentLeaguePoint(int league) const { return leagues.Get(league).CurrentLeaguePoint; }

  OrderedMap<int, LeagueData> leagues;
};

// ---- the changes by one battle

struct LeagueGain {
  LeagueGain() = default;
  explicit LeagueGain(const Json& league);
  bool IsRankUp() const { return CurrentLeagueRank > BeforeLeagueRank; }

  int BeforeLeagueRank = 0, BeforeLeaguePoint = 0;
  int CurrentLeagueRank = 0, CurrentLeaguePoint = 0;
  int NextLeaguePoint = 0;               // 0 in event leagues: only EventLeagueRankTable has it
  int BasePoint = 0;                     // the points for the battle itself, without bonuses
  std::vector<int> FirstRewardGroupIds;  // the rewards of ranks that were reached for the first time
};

struct SageLeagueGain : LeagueGain {
  static constexpr float NoCampainBonus = 1;

  SageLeagueGain() = default;
  explicit SageLeagueGain(const Json& league);
  bool IsCampainBonus() const { return CampaignBonusRate > NoCampainBonus; }

  float CampaignBonusRate = NoCampainBonus;
  int ConsecutiveWinBonusPoint = 0, WinCountBonusPoint = 0, DisasterScoreBonusPoint = 0;
};

// A win over a stronger rival gives more points.
struct PracticeWinnerGain : LeagueGain {
  PracticeWinnerGain() = default;
  explicit PracticeWinnerGain(const Json& league);
  int EvaluationRatioBonusPoint = 0;
};
struct EventLeagueGain : PracticeWinnerGain {
  using PracticeWinnerGain::PracticeWinnerGain;
};

}  // namespace Manager
