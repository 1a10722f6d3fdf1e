/*
 * Turns a matchup and the server's reply into the full record of a battle. The matchup supplies
 * teams and stage, the reply supplies log, details and gains, and the store supplies the new rank
 * experience, while the caller passes the old one.
 */
#include "data/forging/battle.h"

#include "data/data_manager.h"
#include "data/forging/read_battle_log.h"
#include "data/forging/stored_tables.h"
#include "data/player/player_main_info.h"
#include "data/reply.h"
#include "util/json_extension.h"

namespace Forging {

using namespace Manager;
using JsonExtension::GetInt;

static std::vector<RewardInfo> RewardsIn(const Json& reply, std::string_view name) {
  return Reply::ToList(Reply::ItemsOf(reply, name), DataManager::ParseRewardInfo);
}

// The matchup is moved into the base first, so the body reads stage and the teams from the base
// and not from the parameter.
Battle::Battle(Matchup matchup, const Json& reply, int beforeExp)
    : Matchup(std::move(matchup)),
      log(ReadBattleLog(reply["battle_log"])),
      beforeExp(beforeExp),
      afterExp(Store().main_info->rank_exp),
      userRankExp(GetInt(reply, "user_rank_exp")),
      growPoint(GetInt(reply, "grow_point")),
      en(GetInt(reply, "en")),
      firstRewardItems(RewardsIn(reply, "first_reward_items")),
      dropItems(RewardsIn(reply, "drop_items")),
      sageLeague(reply["sage_league"]) {
  for (const Side side : bothSides) powers[side] = ForgingEvaluationPoints::Calculate(TeamOf(side), stage.environment);
  details[Side::Self] = ReadBattleDetail(reply["battle_detail"]["self_detail"]);
  details[Side::Rival] = ReadBattleDetail(reply["battle_detail"]["rival_detail"]);
  // Without a rate in the reply bonusExpRate stays empty, which differs from a rate of 0.
  if (float rate = 0; JsonExtension::TryGetFloat(reply, "bonus_exp_rate", rate)) bonusExpRate = rate;
  // The mode decides here, whereas the league below depends on whether the reply has it.
  if (stage.mode == Mode::practice) practiceWinner = PracticeWinnerGain(reply["practice_winner"]);
  if (reply.Has("event_league")) eventLeague = EventLeagueGain(reply["event_league"]);
}

}  // namespace Forging
