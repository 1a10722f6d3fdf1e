#include "mission/result/mission_outcome.h"

#include "data/data_manager.h"
#include "data/stories/story_to_read_info.h"

using namespace Manager;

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
  outcome.beforeRank = result.before_league_rank;
  outcome.beforePoint = result.before_league_point;
  outcome.currentRank = result.current_league_rank;
  outcome.currentPoint = result.current_league_point;
  outcome.winBonus = result.win_count_bonus_point;
  outcome.scoreBonus = result.disaster_score_bonus_point;
  outcome.campaignBonusRate = result.campaign_bonus_rate;
  return outcome;
}

static MissionOutcome Of(const HomeData::MissionResultInfo::Info& result) {
  MissionOutcome outcome = Shared(result);
  outcome.rivalNo = result.rival_no;
  outcome.beforeRank = result.before_class;
  outcome.beforePoint = result.before_league_score;
  outcome.currentRank = result.current_class;
  outcome.currentPoint = result.current_league_score;
  outcome.winBonus = result.win_bonus + result.consecutive_win_bonus;
  return outcome;
}

MissionOutcome MissionOutcome::Last() {
  const bool isDisaster = Store().story_to_read->miss_info.mission_type == MissionStartType::yakusai;
  return isDisaster ? Of(Store().yakusai_result_info->GetResult()) : Of(Store().mission_result_info->GetResult());
}
