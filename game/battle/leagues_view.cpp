#include "battle/leagues_view.h"

#include "data/battle/leagues.h"
#include "util/text.h"

static const KnownComponent<LeagueRankView> known;

void LeagueRankView::Show(const Manager::LeagueStanding& standing) {
  const int left = standing.next_league_point - standing.current_league_point;
  rank->SetText(standing.current_league_rank > 0 ? std::to_string(standing.current_league_rank) : "-");
  const std::string_view otherwise = standing.current_league_rank > 0 ? "最高ランク" : "まだ記録がありません";
  points->SetText(left > 0 ? fmt::format("次のランクまで {}pt", IntExtension::ToSeparate(left))
                           : std::string(otherwise));
  endTime->SetText(standing.league_end_time.ToText("M/d HH:mm") + "まで");
}

void LeagueRankView::Describe(Description& d) {
  using T = LeagueRankView;
  d.Members<&T::rank, &T::points, &T::endTime>();
}
