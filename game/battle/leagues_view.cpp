/*
 * Writes a league rank, the points within it and the closing time into texts, and fills a bar by
 * the share reached.
 */
#include "battle/leagues_view.h"

#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "util/text.h"

static const KnownComponent<LeagueRankView> knownLeagueRankView;

void LeagueRankView::Show(const Progress& progress, const DateTime& end) {
  using IntExtension::ToSeparate;
  rank->SetText(progress.rank > 0 ? std::to_string(progress.rank) : "-");
  // Guards the division below: with needed at 0, the text stays empty and the bar at 0. 120 of 400
  // points fill 0.3.
  const bool isKnown = progress.needed > 0;
  points->SetText(isKnown ? fmt::format("{} / {} pt", ToSeparate(progress.points), ToSeparate(progress.needed)) : "");
  scoreBar->SetFillAmount(isKnown ? float(progress.points) / float(progress.needed) : 0);
  endTime->SetText(end == DateTime::Min ? "" : end.ToText("yyyy/MM/dd HH:mmまで"));
}

void LeagueRankView::Describe(Description& d) {
  using T = LeagueRankView;
  d.Members<&T::rank, &T::points, &T::endTime, &T::scoreBar>();
}
