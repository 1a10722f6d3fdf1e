/*
 * Gathers the four tables that the evaluation needs from the data store, so that the header's
 * overloads can calculate without being handed any tables.
 */
#include "data/forging/stored_tables.h"

#include "data/data_manager.h"
#include "data/forging/forging_tables.h"
#include "data/mission/mission_character_table.h"

namespace Forging::ForgingEvaluationPoints {

using namespace Manager;

Tables StoredTables() {
  const DataManager& store = Store();
  return {*store.mission_character_table, *store.forging_global_table, *store.forging_evaluation_point_table,
          *store.forging_country_coefficient_table};
}

}  // namespace Forging::ForgingEvaluationPoints
