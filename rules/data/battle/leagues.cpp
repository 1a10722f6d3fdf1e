/*
 * Brings together what the server's replies say about the player's leagues and what the sheets say
 * about ranks and rewards. The first half turns Json objects into plain values: LeagueGain reads
 * the fields that the leagues share, and SageLeagueGain and PracticeWinnerGain add their own from
 * the same object. The second half fills the tables row by row; the end reward and the bonus for a
 * rival are then worked out at each call.
 */
#include "data/battle/leagues.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/reply.h"
#include "util/json_extension.h"

namespace Manager {

static const SheetOf<&MasterTables::sageClassTable> classSheet(56);
static const SheetOf<&MasterTables::sage_league_rank_table> sageSheet(210);
static const SheetOf<&MasterTables::practice_winner_rank_table> practiceSheet(212);
static const SheetOf<&MasterTables::practice_winner_evaluation_ratio_bonus_table> bonusSheet(213);
static const SheetOf<&MasterTables::eventLeagueRankTable> eventSheet(239);

// ---- where the player stands

LeagueStanding::LeagueStanding(const Json& league)
    : current_league_rank(league.Int("current_league_rank")),
      current_league_point(league.Int("current_league_point")),
      next_league_point(league.Int("next_league_point")),
      highest_rank_ever(league.Int("highest_rank_ever")),
      league_end_time(Reply::ToDate(league["league_end_time"])),
      last_league_rank(league.Int("last_league_rank", 0)) {}

EventLeague::EventLeague(const Json& user) {
  // A reply without event leagues is valid and leaves the map empty.
  if (!user.Has("event_league")) return;
  // The members' names are the league ids. Add refuses an id that is already there, and the reply
  // is then rejected as a whole instead of one entry silently winning.
  for (const auto& [league, data] : user["event_league"].Members())
    if (!leagues.Add(Reply::ToId<int>(league), {data.Int("current_league_rank"), data.Int("current_league_point")}))
      throw JsonError(fmt::format("event league {} is there twice", league));
}

// ---- what a battle has changed

LeagueGain::LeagueGain(const Json& league)
    : BeforeLeagueRank(JsonExtension::GetInt(league, "before_league_rank")),
      BeforeLeaguePoint(JsonExtension::GetInt(league, "before_league_point")),
      CurrentLeagueRank(JsonExtension::GetInt(league, "current_league_rank")),
      CurrentLeaguePoint(JsonExtension::GetInt(league, "current_league_point")),
      BasePoint(JsonExtension::GetInt(league, "base_point")) {
  // The results of these two reads are ignored on purpose: a reply may lack either member, and the
  // field then keeps its initial value.
  JsonExtension::TryGetInt(league, "next_league_point", NextLeaguePoint);
  JsonExtension::TryGetIntArray(league, "first_reward_group_ids", FirstRewardGroupIds);
}

SageLeagueGain::SageLeagueGain(const Json& league)
    : LeagueGain(league),
      ConsecutiveWinBonusPoint(JsonExtension::GetInt(league, "consecutive_win_bonus_point")),
      WinCountBonusPoint(JsonExtension::GetInt(league, "win_count_bonus_point")),
      DisasterScoreBonusPoint(JsonExtension::GetInt(league, "disaster_score_bonus_point")) {
  // The rate goes through a local variable, so CampaignBonusRate is assigned just when the reply
  // has one; a missing rate stays distinct from a rate of 0 that was sent.
  if (float rate = 0; JsonExtension::TryGetFloat(league, "campaign_bonus_rate", rate)) CampaignBonusRate = rate;
}

PracticeWinnerGain::PracticeWinnerGain(const Json& league)
    : LeagueGain(league), EvaluationRatioBonusPoint(JsonExtension::GetInt(league, "evaluation_ratio_bonus_point")) {}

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
  // A league's rows may be scattered over the sheet. Sorting them puts the highest rank last,
  // where IsMaxRank, GetMaxRank and NextPoint expect it.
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
  // The server's clock is asked at each call, so the answer can change while the table stays
  // loaded.
  return ServerNow() < change_time ? _end_reward_group_id : after_end_reward_group_id;
}

// ---- stronger rivals

PracticeWinnerEvaluationRatioBonusTable::PracticeWinnerEvaluationRatioBonusTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) infos.push_back({row[0], row[2], row[3]});
}

// The ratio is rounded down to hundreds: a rival who is 50 % stronger still counts as an equal.
int PracticeWinnerEvaluationRatioBonusTable::GetBonusPoint(int ownPower, int rivalPower) const {
  // A rival who isn't stronger gets 0, and so does anyone against a power of 0, which must not
  // reach the division. 3900 against 1000 gives 3 * 100 = 300.
  const int ratio = rivalPower <= ownPower || ownPower == 0 ? 0 : rivalPower / ownPower * 100;
  // The first match in the sheet's order wins: with minimums of 0, 100 and 200, a ratio of 100
  // stops at the second row.
  const auto reached = std::ranges::find_if(infos, [=](const Info& row) { return row.evaluation_ratio_min >= ratio; });
  if (reached != infos.end()) return reached->bonus_point;
  // With the same minimums a ratio of 300 finds no match and takes the row for 200. An empty table
  // gives no bonus.
  const auto nearest =
      std::ranges::min_element(infos, {}, [=](const Info& row) { return std::abs(row.evaluation_ratio_min - ratio); });
  return nearest == infos.end() ? 0 : nearest->bonus_point;
}

}  // namespace Manager
