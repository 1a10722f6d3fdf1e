// Battle: one battle of the training ground, from its line-ups to its rewards. The start's reply makes it the current
// one; the replay and the result read nothing else.
#pragma once

#include "data/battle/leagues.h"
#include "data/forging/battle_log.h"
#include "data/forging/evaluation.h"
#include "data/forging/matchup.h"
#include "data/items/rewards.h"
#include "util/storage/of_account.h"

namespace Forging {

struct Battle : Matchup {
  Battle() = default;
  // To be built when the reply's "user" is stored, since it notes the rank experience after the battle.
  Battle(Matchup matchup, const Json& reply, int beforeExp);

  const Team& TeamOf(Side side) const { return side == Side::Self ? own : rival.team; }
  bool IsWin() const { return log.IsWin; }

  BySide<ForgingEvaluationPoints::Powers> powers;  // as they began
  BattleLog log;
  BySide<BattleDetail> details;

  int beforeExp = 0, afterExp = 0;  // the player's rank experience
  int userRankExp = 0, growPoint = 0, en = 0;
  std::optional<float> bonusExpRate;
  std::vector<Manager::RewardInfo> firstRewardItems, dropItems;
  Manager::SageLeagueGain sageLeague;
  std::optional<Manager::PracticeWinnerGain> practiceWinner;  // of practice
  std::optional<Manager::EventLeagueGain> eventLeague;        // of campaigns that have one
};

inline Util::OfAccount<std::shared_ptr<Battle>>
    currentBattle;  // from its start until its result has been left; may be null

}  // namespace Forging
