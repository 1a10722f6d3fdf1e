// Evaluation points by the tables in the data store.
#pragma once

#include "data/forging/evaluation.h"

namespace Forging::ForgingEvaluationPoints {

Tables StoredTables();

inline int Calculate(const Fighter& fighter, const Environment& environment) {
  return Calculate(fighter, environment, StoredTables());
}
inline Powers Calculate(const Team& team, const Environment& environment) {
  return Calculate(team, environment, StoredTables());
}

}  // namespace Forging::ForgingEvaluationPoints
