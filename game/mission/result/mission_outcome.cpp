/*
 * Turns the server's result of the last mission into one MissionOutcome, whichever kind of mission
 * it was. Last picks the kind by the mission type in the store, and one of the two overloads of Of
 * converts the result. Both begin with Shared for the fields of the same name and then add what
 * differs, above all the league's.
 */
#include "mission/result/mission_outcome.h"

#include "data/data_manager.h"
#include "data/stories/story_to_read_info.h"

using namespace Manager;

// A template over both result types, so a field used here must exist in both under the same name.
// A final_judge_result of 1 or more is a win.
static MissionOutcome Shared(const auto& result) {
  return {.isWin = result.final_judge_result >= 1,
          .partyNo = result.party_no,
          .finalScore = result.final_score,
          .lastExp = result.last_exp,
          .nextExp = result.next_exp,
          .bonusExpRate = result.bonus_exp_rate,
          .getMp = result.get_mp,
          .dropItems = result.drop_items,
          .effectLog = result.effect_log};
}

static MissionOutcome Of(const HomeData::YakusaiResultInfo::Info& result) {
  MissionOutcome outcome = Shared(result);
  outcome.isDisaster = true;
  // ConsecutiveWinBonusPoint keeps its default here, since it isn't set for a disaster.
  SageLeagueGain& league = outcome.league;
  league.BeforeLeagueRank = result.before_league_rank;
  league.BeforeLeaguePoint = result.before_league_point;
  league.CurrentLeagueRank = result.current_league_rank;
  league.CurrentLeaguePoint = result.current_league_point;
  league.FirstRewardGroupIds = result.first_reward_group_ids;
  league.WinCountBonusPoint = result.win_count_bonus_point;
  league.DisasterScoreBonusPoint = result.disaster_score_bonus_point;
  league.CampaignBonusRate = result.campaign_bonus_rate;
  return outcome;
}

static MissionOutcome Of(const HomeData::MissionResultInfo::Info& result) {
  MissionOutcome outcome = Shared(result);
  outcome.rivalNo = result.rival_no;
  // The same league fields under other names: before_class is the rank and before_league_score the
  // points. DisasterScoreBonusPoint keeps its default.
  SageLeagueGain& league = outcome.league;
  league.BeforeLeagueRank = result.before_class;
  league.BeforeLeaguePoint = result.before_league_score;
  league.CurrentLeagueRank = result.current_class;
  league.CurrentLeaguePoint = result.current_league_score;
  league.FirstRewardGroupIds = result.first_reward_group_ids;
  league.WinCountBonusPoint = result.win_bonus;
  league.ConsecutiveWinBonusPoint = result.consecutive_win_bonus;
  league.CampaignBonusRate = result.campaign_bonus_rate;
  return outcome;
}

MissionOutcome MissionOutcome::Last() {
  // The type must still be that of the mission just fought, or the result of the other kind is
  // read.
  const bool isDisaster = Store().story_to_read->miss_info.mission_type == MissionStartType::yakusai;
  return isDisaster ? Of(Store().yakusai_result_info->GetResult()) : Of(Store().mission_result_info->GetResult());
}
