/*
 * Copies the enabled rows of a master sheet into memory and answers queries by group id, alone or
 * together with a kind. GetConstraintList and GetConstraints hand out copies that the caller owns.
 * GetConstraint instead points into the table, so its result must not outlive the table.
 */
#include "data/forging/constraint_group_table.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"

namespace Forging {

static const Manager::SheetOf<&Manager::MasterTables::forging_constraint_group> sheet(198);

ForgingConstraintGroupTable::ForgingConstraintGroupTable(const Sheet& sheet) {
  // Column 3, the index given to EnabledRows, is the one column not copied.
  for (const Row& row : sheet.EnabledRows(3))
    infos.push_back({.constraint_group_id = row[0],
                     .type = row[1],
                     .no = row[2],
                     .value1 = row[4].Optional(),
                     .value2 = row[5].Optional(),
                     .value3 = row[6].Optional(),
                     .value4 = row[7]});
}

std::vector<ForgingConstraintGroupTable::Info> ForgingConstraintGroupTable::GetConstraintList(
    int constraint_group_id) const {
  // Sorting follows the enumerators' numbers, so conditions on the party (1 to 3) come before
  // those on members.
  return Manager::SortedBy(Manager::RowsWith(infos, &Info::constraint_group_id, constraint_group_id), &Info::type);
}

const ForgingConstraintGroupTable::Info* ForgingConstraintGroupTable::GetConstraint(int constraint_group_id,
                                                                                    ConstraintGroupType type) const {
  return Manager::FindRow(infos, &Info::constraint_group_id, constraint_group_id, &Info::type, type);
}

std::vector<ForgingConstraintGroupTable::Info> ForgingConstraintGroupTable::GetConstraints(
    int constraint_group_id, ConstraintGroupType type) const {
  return Manager::RowsWith(infos, &Info::constraint_group_id, constraint_group_id, &Info::type, type);
}

}  // namespace Forging
