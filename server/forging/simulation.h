// Simulates a battle of the training ground. Pure: the same matchup, tables and chance give the same battle.
//
// Nobody has hit points: the side that deals more damage in all positions together wins, and the player wins ties.
#pragma once

#include "core/random.h"
#include "data/forging/battle_log.h"
#include "data/forging/evaluation.h"
#include "data/forging/forging_skill_tables.h"
#include "data/forging/matchup.h"

namespace Server {

struct BattleTables {
  Forging::ForgingEvaluationPoints::Tables ratings;
  const Manager::ForgingLeaderSkillTable& leaderSkills;
  const Manager::ForgingLeaderSkillEffectTable& leaderEffects;
  const Manager::ForgingMemberSkillTable& memberSkills;
  const Manager::ForgingMemberSkillEffectTable& memberEffects;
};

constexpr int turnsOfPosition = 10;

struct LeaderSkill {
  const Manager::ForgingLeaderSkillTable::Info* skill = nullptr;  // null without one
  const Manager::ForgingLeaderSkillEffect* effect = nullptr;

  bool Is(Forging::BattleLog::ForgingLeaderSkillType type) const { return skill && skill->SkillType == int(type); }
};
LeaderSkill LeaderSkillOf(const Forging::Fighter& leader, const BattleTables& tables);

Forging::BattleLog Simulate(const Forging::Matchup& matchup, const BattleTables& tables, Random& chance);

// Sums up the log for each side.
Forging::BySide<Forging::BattleDetail> DetailsOf(const Forging::BattleLog& log);
int DamageOf(const Forging::BattleLog::ActionLog& action, Forging::Side side);  // without what a barrier took

// As clients read them.
Json ToReply(const Forging::BattleLog& log);
Json ToReply(const Forging::BattleDetail& detail);

}  // namespace Server
