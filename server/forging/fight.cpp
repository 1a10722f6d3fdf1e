// A battle of the training ground, and what it brings.
#include "util/not_yet.h"
#include "server/battle/leagues.h"
#include "server/forging/ground.h"
#include "server/player/params.h"

namespace Server {

static Json DetailOf(int damage, bool isWon) {
  return Json::Object(
      {{"each_position_detail", Json::ItemList()}, {"total_damage_amount", damage}, {"result", int(isWon)}});
}

bool Fight(Call& call, const Forging::Matchup& matchup) {
  NotYet("the turns of a battle, and its rewards");  // the stronger party wins at once
  const auto powerOf = [&](const Forging::Team& team) {
    return Forging::ForgingEvaluationPoints::Calculate(team, matchup.stage.environment, RatingTables(call)).Average();
  };
  const int own = powerOf(matchup.own), rival = powerOf(matchup.rival.team);
  const bool isWon = own >= rival;
  call.Reply("battle_log", Json::Object({{"each_position_log", Json::ItemList()},
                                         {"total_damage_amount", own},
                                         {"final_result", int(isWon)}}));
  call.Reply("battle_detail", Json::Object({{"self_detail", DetailOf(own, isWon)},
                                            {"rival_detail", DetailOf(rival, !isWon)}}));
  for (const char* name : {"grow_point", "en", "user_rank_exp"}) call.Reply(name, 0);
  for (const char* name : {"drop_items", "first_reward_items"}) call.Reply(name, Json::ItemList());
  Json sage = GainSagePoints(call, isWon ? 20 : 10, 0);
  for (const char* name : {"consecutive_win_bonus_point", "win_count_bonus_point", "disaster_score_bonus_point"})
    sage.Set(name, 0);
  call.Reply("sage_league", sage);
  if (matchup.stage.mode == Forging::Mode::practice)
    call.Reply("practice_winner", GainWinnerPoints(call, isWon ? 10 : 0, 0).Set("evaluation_ratio_bonus_point", 0));
  call.Reply("user/params", ParamsReply(call));
  call.Reply("user/items", Json::Object());
  return isWon;
}

}  // namespace Server
