// LeagueRankView: the player's rank in a league, and how far the next one is.
#pragma once

#include "data/battle/leagues.h"
#include "engine/component.h"

class Image;
class Text;

class LeagueRankView : public Component {
 public:
  struct Progress {              // within the current rank
    int rank = 0;                // 0: none yet
    int points = 0, needed = 0;  // needed 0: the first battle brings the first rank
  };

  void Show(const Progress& progress, const DateTime& endTime);  // an endTime of DateTime::Min isn't shown
  static void Describe(Description& d);

 private:
  Ref<Text> rank, points, endTime;
  Ref<Image> scoreBar;
};

// Returns the progress within a rank. The last rank counts as full. point: all points of the player in this league;
// nextPoint: the points at which the next rank begins.
template <class Ranks>
LeagueRankView::Progress ProgressOf(int rank, int point, int nextPoint, const Ranks& ranks) {
  const auto* info = ranks.GetInfo(rank);
  if (rank == 0 || !info) return {0, 0, nextPoint};
  if (ranks.IsMaxRank(rank)) return {rank, 1, 1};
  return {rank, point - info->NeedLeaguePoint, ranks.NextPoint(rank) - info->NeedLeaguePoint};
}
template <class Ranks>
LeagueRankView::Progress ProgressOf(const Manager::LeagueStanding& standing, const Ranks& ranks) {
  return ProgressOf(standing.current_league_rank, standing.current_league_point, standing.next_league_point, ranks);
}
