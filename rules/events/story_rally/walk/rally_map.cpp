/*
 * Builds the sets of a rally's map from rows of the master tables, and computes the bonus for tea
 * games. CommonSetsOf and SetsOf fetch the rows of a group or course and share Build, which picks
 * the companion's row for each position; BranchOf makes its single set directly. SquareOf decides
 * what is played on a square.
 */
#include "events/story_rally/walk/rally_map.h"

#include "data/master/rows.h"
#include "util/debug.h"

using namespace Manager;

namespace StoryRally {

namespace {

constexpr int positions[] = {1, 2, 3};

MapInfo SquareOf(const MapTables& tables, int scenario, int position) {
  // A scenario of -1 stands for a tea game, so it must be caught before the script is looked up.
  if (scenario == -1) return {scenario, position, SquareType::MiniGame};
  const bool isScript = !tables.scenarios.GetScriptName(scenario).empty();
  return {scenario, position, isScript ? SquareType::Script : SquareType::DuoDialogue};
}

// Returns the row for the companion. Only the first row tells whether the square depends on the companion at all.
template <class Row>
const Row* RowFor(const std::vector<Row>& rows, int companion) {
  // A first row with -1 applies to every companion, and the rows after it are ignored. Otherwise a
  // companion without a row gets null, and the position stays empty.
  if (rows.empty() || rows.front().effectiveSelectId == -1) return rows.empty() ? nullptr : &rows.front();
  return FindRow(rows, &Row::effectiveSelectId, companion);
}

template <class Row>
Map Build(const MapTables& tables, const std::vector<Row>& rows, int companion) {
  std::vector<int> orders;
  // Several rows may share an order, one for each square or companion. Only the sequence of the
  // orders matters, so gaps between them do no harm.
  for (const Row& row : rows) AddIfMissing(orders, row.order);
  std::ranges::sort(orders);
  Map map;
  for (const int order : orders) {
    MapOrderInfo set;
    for (const int position : positions) {
      const auto choices = RowsWith(rows, &Row::order, order, &Row::iconPosition, position);
      if (const Row* row = RowFor(choices, companion)) set.infos.push_back(SquareOf(tables, row->scenarioId, position));
    }
    if (set.infos.empty())
      Debug::LogWarningFormat("MapInfoController: マスのないセットを飛ばします。 order={0} effectiveSelectId={1}",
                              order, companion);
    else
      map.push_back(std::move(set));
  }
  return map;
}

}  // namespace

Map BranchOf(const MapTables& tables, int group) {
  const auto* row = tables.groupSteps.GetEffectiveSelectInfo(group);
  if (!row) return {};
  // One set with one square; a group without such a row gives an empty map instead.
  return {{{SquareOf(tables, row->scenarioId, row->iconPosition)}}};
}

Map CommonSetsOf(const MapTables& tables, int group, int companion) {
  return Build(tables, tables.groupSteps.GetDetailsByGroupId(group, false), companion);
}

Map SetsOf(const MapTables& tables, int course, int companion) {
  return Build(tables, tables.courseSteps.GetDetailsByCourseId(course), companion);
}

int MiniGameBonus(const EventStoryRallyGlobalTable& constants, EventId event,
                  const std::vector<StoryRallyMiniGameRank>& ranks) {
  constexpr double base = EventStoryRallyGlobalTable::MiniGameRewardRateBase, precision = 1e6;
  double factor = 1;
  // The rates are relative to base: factors of 1.1 and 1.2 make 1.32, a bonus of 32.
  for (const auto rank : ranks) factor *= constants.GetMiniGameRewardRate(event, rank) / base;
  // Rounds twice, so that 0.5 per cent isn't rounded down as 0.49999.
  return int(std::round(std::round((factor - 1) * 100 * precision) / precision));
}

// Halves round away from zero: 5 with a bonus of 10 is 5.5 and becomes 6. The double keeps the
// product from overflowing an int.
int WithBonus(int count, int bonus) { return int(std::round(double(count) * (100 + bonus) / 100)); }

}  // namespace StoryRally
