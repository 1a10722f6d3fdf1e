/*
 * Loads the training ground's general numbers, country coefficients, evaluation points, parameter
 * groups and letter ranks. The tables offer two kinds of lookup: exact ones, and ones by threshold
 * that take the highest step a value reaches. The evaluation points support both, through PointsOf
 * and PointsReached. PointsReached accepts rows in any order, but the letter ranks depend on the
 * order of their rows.
 */
#include "data/forging/forging_tables.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::forging_global_table> globalSheet(186);
static const SheetOf<&MasterTables::forging_evaluation_point_table> evaluationSheet(187);
static const SheetOf<&MasterTables::forging_param_group_table> paramGroupSheet(197);
static const SheetOf<&MasterTables::mission_character_power_rank_table> powerRankSheet(214);
static const SheetOf<&MasterTables::mission_character_score_rank_table> scoreRankSheet(215);
static const SheetOf<&MasterTables::forging_country_coefficient_table> countrySheet(216);

ForgingGlobalTable::ForgingGlobalTable(const Sheet& sheet) {
  // The last column may lack a number, which is then stored as 0.
  for (const Row& row : sheet.EnabledRows(2))
    infos.push_back({row[0], row[1], row[3], row[4], row[5].TryInt().value_or(0)});
}

const ForgingGlobalTable::Info* ForgingGlobalTable::GetInfo(int id) const { return FindRow(infos, &Info::Id, id); }

const ForgingGlobalTable::Info* ForgingGlobalTable::TurnsOfLeaderSkill(int turnType) const {
  constexpr int firstPartId = 17;  // the middle's, the last's and the whole's follow
  // Types 1 to 4 lead to the rows 17 to 20. A skill that acts in no turn has type -1 and gets
  // null, as does type 0.
  return turnType > 0 ? GetInfo(firstPartId + turnType - 1) : nullptr;
}

ForgingCountryCoefficientTable::ForgingCountryCoefficientTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(2)) infos.push_back({row[0], row[1], row[3]});
}

// A character can have several rows, one for each country, so the caller has to pick the one it
// needs.
std::vector<ForgingCountryCoefficientTable::Info> ForgingCountryCoefficientTable::GetInfos(int characterId) const {
  return RowsWith(infos, &Info::CharacterId, CharaId(characterId));
}

ForgingEvaluationPointTable::ForgingEvaluationPointTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(2)) infos.push_back({row[0], row[1], row[3], row[4]});
}

int ForgingEvaluationPointTable::PointsReached(PointType type, int value) const {
  const Info* best = nullptr;
  for (const Info& row : infos)
    if (row.Type == type && row.ReferenceType <= value && (!best || row.ReferenceType >= best->ReferenceType))
      best = &row;
  return best ? best->EvaluationPoint : 0;
}

int ForgingEvaluationPointTable::PointsOf(PointType type, int value) const {
  // Only an exact match counts here; a value between two rows doesn't fall back to the lower one.
  return OrEmpty(FindRow(infos, &Info::Type, type, &Info::ReferenceType, value)).EvaluationPoint;
}

ForgingParamGroupTable::ForgingParamGroupTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) infos.push_back({row[0], row[2], row[3]});
}

const ForgingParamGroupTable::Info* ForgingParamGroupTable::GetInfo(int id) const {
  return FindRow(infos, &Info::Id, id);
}

std::vector<int> ForgingParamGroupTable::GetLotteryParamIds(std::span<const int> ids, ParamType type) const {
  std::vector<int> params;
  // The result follows the order of the ids. Ids without a group are skipped, so it can be shorter
  // than the input, and a repeated id adds its parameter again.
  for (const int id : ids) {
    const Info* group = GetInfo(id);
    if (group && type == ParamType::Positive) params.push_back(group->PositiveParamId);
    if (group && type == ParamType::Negative) params.push_back(group->NegativeParamId);
  }
  return params;
}

}  // namespace Manager

namespace Forging {

// ---- letter ranks

template <class Rank>
static Rank RankOf(const auto& infos, int value) {
  // The last row whose minimum is reached wins, so rows must be sorted by ascending minimum. With
  // minimums of 0, 500 and 1000, a value of 700 gets the second row's rank. A value below all
  // minimums, or an empty table, gives C.
  Rank reached = Rank::C;
  for (const auto& [rank, minimum] : infos)
    if (minimum <= value) reached = rank;
  return reached;
}

MissionCharacterPowerRankTable::MissionCharacterPowerRankTable(const Sheet& sheet) {
  // RankOf unpacks each entry into rank and minimum, so an entry must keep exactly these two
  // fields in this order.
  for (const Row& row : sheet.EnabledRows()) infos.push_back({row[0], row[2]});
}

PowerRank MissionCharacterPowerRankTable::GetPowerRank(int power) const { return RankOf<PowerRank>(infos, power); }

MissionCharacterScoreRankTable::MissionCharacterScoreRankTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) infos.push_back({row[0], row[2]});
}

ScoreRank MissionCharacterScoreRankTable::GetScoreRank(int score) const { return RankOf<ScoreRank>(infos, score); }

}  // namespace Forging
