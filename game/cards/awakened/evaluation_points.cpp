#include "cards/awakened/evaluation_points.h"

#include "data/data_manager.h"

namespace Ikusei::IkuseiEvaluationPoints {
using Type = Table::PointType;

const Table& StoredTable() { return *Manager::Store().forging_evaluation_point_table; }

int EvaluationPointForParameter(ParamValue commuParams, const Table& table) {
  int sum = 0;
  for (const int value : commuParams.ToList()) sum += table.PointsReached(Type::Parameter, value);
  return sum;
}

int EvaluationPointForScore(int score, const Table& table) { return table.PointsReached(Type::Score, score); }

int EvaluationPointForRarity(Manager::Rarity rarity, const Table& table) {
  return table.PointsOf(Type::Rarity, int(rarity));
}

// Runs use the rows of the two skills the other way round than the training ground does; the master data has equal
// values in both.
int EvaluationPointForLeaderSkillLevel(int leaderSkillLevel, const Table& table) {
  return table.PointsOf(Type::MemberSkill, leaderSkillLevel);
}

int EvaluationPointForMemberSkillLevel(int memberSkillLevel, const Table& table) {
  return table.PointsOf(Type::LeaderSkill, memberSkillLevel);
}

int CalculateIkuseiEvaluationPoint(ParamValue commuParams, int score, Manager::Rarity rarity, int leaderSkillLevel,
                                   int memberSkillLevel, const Table& table) {
  return EvaluationPointForParameter(commuParams, table) + EvaluationPointForScore(score, table) +
         EvaluationPointForRarity(rarity, table) + EvaluationPointForLeaderSkillLevel(leaderSkillLevel, table) +
         EvaluationPointForMemberSkillLevel(memberSkillLevel, table);
}

}  // namespace Ikusei::IkuseiEvaluationPoints
