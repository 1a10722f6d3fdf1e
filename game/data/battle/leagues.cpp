/*
 * Turns the league parts of replies into plain records: standings from the home reply, and gains
 * from a battle's result. Each kind of gain first lets LeagueGain read the shared fields from the
 * same object, then adds its own bonuses. Fields that a reply may lack keep their defaults.
 */
#include "data/battle/leagues.h"

#include "data/reply.h"
#include "util/json_extension.h"

namespace Manager {

// ---- where the player stands

LeagueStanding::LeagueStanding(const Json& league)
    : current_league_rank(league.Int("current_league_rank")),
      current_league_point(league.Int("current_league_point")),
      next_league_point(league.Int("next_league_point")),
      highest_rank_ever(league.Int("highest_rank_ever")),
      league_end_time(Reply::ToDate(league["league_end_time"])),
      last_league_rank(league.Int("last_league_rank", 0)) {}

// Without the field the player has no standings and leagues stays empty. A repeated league throws,
// so no half-read object is left behind.
EventLeague::EventLeague(const Json& user) {
  if (!user.Has("event_league")) return;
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
  JsonExtension::TryGetInt(league, "next_league_point", NextLeaguePoint);
  JsonExtension::TryGetIntArray(league, "first_reward_group_ids", FirstRewardGroupIds);
}

SageLeagueGain::SageLeagueGain(const Json& league)
    : LeagueGain(league),
      ConsecutiveWinBonusPoint(JsonExtension::GetInt(league, "consecutive_win_bonus_point")),
      WinCountBonusPoint(JsonExtension::GetInt(league, "win_count_bonus_point")),
      DisasterScoreBonusPoint(JsonExtension::GetInt(league, "disaster_score_bonus_point")) {
  // The rate goes through a local variable, so without the field CampaignBonusRate stays 1 and
  // IsCampainBonus is false. A rate of 1.5 would make it true.
  if (float rate = 0; JsonExtension::TryGetFloat(league, "campaign_bonus_rate", rate)) CampaignBonusRate = rate;
}

// EventLeagueGain inherits this constructor, so a change here also applies to event leagues.
PracticeWinnerGain::PracticeWinnerGain(const Json& league)
    : LeagueGain(league), EvaluationRatioBonusPoint(JsonExtension::GetInt(league, "evaluation_ratio_bonus_point")) {}

}  // namespace Manager
