/*
 * Turns two sheets into the tables of backgrounds and of their replacements. The static objects
 * enter each table in the sheet catalogue, through which the constructors later receive their
 * sheets. Background lookups depend on the clock, since a background counts only once it has
 * started.
 */
#include "data/items/background_table.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::background_table> backgroundSheet(47);
static const SheetOf<&MasterTables::special_background_table> swapSheet(164);

BackgroundTable::BackgroundTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict.Add(row[0], {.id = row[0],
                      .background_name = row[2],
                      .image_name = row[3],
                      .sort_no = row[4].Optional(),
                      .description = row[5].Optional(),
                      .start_time = row[6].Optional(),
                      .display_status = row[7].Optional()});
}

const BackgroundTable::Info& BackgroundTable::GetInfo(BackgroundId id) const { return GetStarted(dict, id); }
std::vector<BackgroundId> BackgroundTable::GetList() const { return StartedIds(dict); }

// ---- swaps

SpecialBackgroundTable::SpecialBackgroundTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    table.push_back({row[2].Optional(), row[3].Optional(), row[4], row[5], row[6]});
}

// The target year itself doesn't count, nor does an earlier one. For 29 February 2004, the result
// is true on 1 March 2023 and on 29 February 2024, but not on 1 March 2024.
bool SpecialBackgroundTable::IsDayMatch(DateTime today, int targetDay, int targetMonth, int targetYear) {
  if (today.Year() <= targetYear) return false;
  const bool isMoved = targetMonth == 2 && targetDay == 29 && DateTime::DaysInMonth(today.Year(), 2) < 29;
  return std::pair(today.Month(), today.Day()) == (isMoved ? std::pair(3, 1) : std::pair(targetMonth, targetDay));
}

}  // namespace Manager
