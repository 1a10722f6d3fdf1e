// IkuseiEvaluationPoints: rates a run's outcome, or an awakened character, with one number. A value for which the
// table has no row counts 0.
#pragma once

#include "data/forging/forging_tables.h"
#include "data/training/run_values.h"

namespace Ikusei::IkuseiEvaluationPoints {

using Table = Manager::ForgingEvaluationPointTable;
const Table& StoredTable();

int EvaluationPointForParameter(ParamValue commuParams, const Table& table = StoredTable());
int EvaluationPointForScore(int score, const Table& table = StoredTable());
int EvaluationPointForRarity(Manager::Rarity rarity, const Table& table = StoredTable());
int EvaluationPointForLeaderSkillLevel(int leaderSkillLevel, const Table& table = StoredTable());
int EvaluationPointForMemberSkillLevel(int memberSkillLevel, const Table& table = StoredTable());

// For a run that hasn't ended yet, the defaults assume an N with both skills at level 1.
int CalculateIkuseiEvaluationPoint(ParamValue commuParams, int score, Manager::Rarity rarity = Manager::Rarity::n,
                                   int leaderSkillLevel = 1, int memberSkillLevel = 1,
                                   const Table& table = StoredTable());

}  // namespace Ikusei::IkuseiEvaluationPoints
