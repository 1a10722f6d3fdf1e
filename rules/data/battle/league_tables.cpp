/*
 * Fills the rank lists, class rewards and rival bonuses from their sheets, row by row. The
 * searches for ranks stand in LeagueRanks and take the last entry for the highest rank, so the
 * order of the entries matters. The end reward of a class and the bonus for a rival are worked out
 * anew at each call.
 */
#include "data/battle/league_tables.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"

namespace Manager {

static const SheetOf<&MasterTables::sageClassTable> classSheet(56);
static const SheetOf<&MasterTables::sage_league_rank_table> sageSheet(210);
static const SheetOf<&MasterTables::practice_winner_rank_table> practiceSheet(212);
static const SheetOf<&MasterTables::practice_winner_evaluation_ratio_bonus_table> bonusSheet(213);
static const SheetOf<&MasterTables::eventLeagueRankTable> eventSheet(239);

// ---- the ranks

SageLeagueRankTable::SageLeagueRankTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    infos.push_back({{row[0], row[2], row[3], row[4]}, row[5], row[6], row[7], row[8]});
}

PracticeWinnerRankTable::PracticeWinnerRankTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) infos.push_back({row[0], row[2], row[3], row[4]});
}

EventLeagueRankTable::EventLeagueRankTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(2))
    leagues[row[0]].infos.push_back({row[1], row[3], row[4].Optional(), row[5].Optional()});
  // IsMaxRank and GetMaxRank look at the last entry, so each league is sorted by rank once all its
  // rows are in.
  for (auto& [id, league] : leagues) league.infos = SortedBy(std::move(league.infos), &LeagueRank::Rank);
}

SageClassTable::SageClassTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    dict.Add(row[0], {.achievement_reward_group_id = row[2],
                      .repeat_reward_group_id = row[4].Optional(),
                      ._end_reward_group_id = row[3],
                      .change_time = row[5].Or(DateTime::Max),
                      .after_end_reward_group_id = row[6].Optional()});
}

RewardGroupId SageClassTable::Info::end_reward_group_id() const {
  // At change_time itself the new group already counts. An empty date cell becomes DateTime::Max,
  // which keeps the old group.
  return ServerNow() < change_time ? _end_reward_group_id : after_end_reward_group_id;
}

// ---- stronger rivals

PracticeWinnerEvaluationRatioBonusTable::PracticeWinnerEvaluationRatioBonusTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) infos.push_back({row[0], row[2], row[3]});
}

// The ratio is rounded down to hundreds: a rival who is 50 % stronger still counts as an equal.
int PracticeWinnerEvaluationRatioBonusTable::GetBonusPoint(int ownPower, int rivalPower) const {
  // Whole numbers are divided first: 2500 against 1000 gives 2 * 100 = 200. The test for 0 must
  // come before the division.
  const int ratio = rivalPower <= ownPower || ownPower == 0 ? 0 : rivalPower / ownPower * 100;
  const auto reached = std::ranges::find_if(infos, [=](const Info& row) { return row.evaluation_ratio_min >= ratio; });
  if (reached != infos.end()) return reached->bonus_point;
  // Here all minimums lie below the ratio, so the nearest row is the one with the highest minimum.
  const auto nearest =
      std::ranges::min_element(infos, {}, [=](const Info& row) { return std::abs(row.evaluation_ratio_min - ratio); });
  return nearest == infos.end() ? 0 : nearest->bonus_point;
}

}  // namespace Manager
