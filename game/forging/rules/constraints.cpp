/*
 * Bundles the stored constraint groups with the stored evaluation tables for use by Constraints.
 */
#include "forging/rules/constraints.h"

#include "data/data_manager.h"

namespace Forging {

using enum ConstraintGroupType;

Constraints::Tables Constraints::StoredTables() {
  return {*Manager::Store().forging_constraint_group, ForgingEvaluationPoints::StoredTables()};
}

}  // namespace Forging
