// Battle: one battle of the training ground, from its line-ups to its rewards. The reply to a start request makes it
// the current battle. The replay and the result screen read only this record.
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
  // Build it after the reply's "user" is stored, because it reads the new rank experience from the store.
  Battle(Matchup matchup, const Json& reply, int beforeExp);

  const Team& TeamOf(Side side) const { return side == Side::Self ? own : rival.team; }
  bool IsWin() const { return log.IsWin; }

  BySide<ForgingEvaluationPoints::Powers> powers;  // the powers at the start of the battle
  BattleLog log;
  BySide<BattleDetail> details;

  int beforeExp = 0, afterExp = 0;             // the player's rank experience
  int userRankExp = 0, growPoint = 0, en = 0;  // the gains: rank experience, growth points and money
  std::optional<float> bonusExpRate;           // the campaign's factor on rank experience; none: no campaign
  std::vector<Manager::RewardInfo> firstRewardItems, dropItems;
  Manager::SageLeagueGain sageLeague;
  std::optional<Manager::PracticeWinnerGain> practiceWinner;  // only after a practice battle
  std::optional<Manager::EventLeagueGain> eventLeague;        // only in campaigns that have a league
};

// The newest battle, from its start until the player leaves its result for the stages; otherwise null. After a result's
// button for one more battle, it stays until that begins.
inline Util::OfAccount<std::shared_ptr<Battle>> currentBattle;

}  // namespace Forging
