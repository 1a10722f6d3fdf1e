#include "cards/awakened/evaluation_points.h"

#include "data/data_manager.h"

namespace Ikusei::IkuseiEvaluationPoints {
namespace {

enum RowType { parameterRows = 1, scoreRows, rarityRows, leaderSkillRows, memberSkillRows };

// Of rows with the same threshold the last one counts.
int ByThreshold(const std::vector<Table::Info>& rows, int value) {
  const Table::Info* best = nullptr;
  for (const Table::Info& row : rows)
    if (row.ReferenceType <= value && (!best || row.ReferenceType >= best->ReferenceType)) best = &row;
  return best ? best->EvaluationPoint : 0;
}

int ByKey(const std::vector<Table::Info>& rows, int key) {
  const auto row = std::ranges::find(rows, key, &Table::Info::ReferenceType);
  return row != rows.end() ? row->EvaluationPoint : 0;
}

}  // namespace

const Table& StoredTable() { return *Manager::DataManager::Instance()->forging_evaluation_point_table; }

int EvaluationPointForParameter(ParamValue commuParams, const Table& table) {
  const auto rows = table.GetInfos(parameterRows);
  int sum = 0;
  for (const int value : commuParams.ToList()) sum += ByThreshold(rows, value);
  return sum;
}

int EvaluationPointForScore(int score, const Table& table) { return ByThreshold(table.GetInfos(scoreRows), score); }

int EvaluationPointForRarity(Manager::Rarity rarity, const Table& table) {
  return ByKey(table.GetInfos(rarityRows), int(rarity));
}

int EvaluationPointForLeaderSkillLevel(int leaderSkillLevel, const Table& table) {
  return ByKey(table.GetInfos(leaderSkillRows), leaderSkillLevel);
}

int EvaluationPointForMemberSkillLevel(int memberSkillLevel, const Table& table) {
  return ByKey(table.GetInfos(memberSkillRows), memberSkillLevel);
}

int CalculateIkuseiEvaluationPoint(ParamValue commuParams, int score, Manager::Rarity rarity, int leaderSkillLevel,
                                   int memberSkillLevel, const Table& table) {
  return EvaluationPointForParameter(commuParams, table) + EvaluationPointForScore(score, table) +
         EvaluationPointForRarity(rarity, table) + EvaluationPointForLeaderSkillLevel(leaderSkillLevel, table) +
         EvaluationPointForMemberSkillLevel(memberSkillLevel, table);
}

}  // namespace Ikusei::IkuseiEvaluationPoints
