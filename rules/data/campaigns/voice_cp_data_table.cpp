/*
 * Loads one row for each voice of the campaign and finds a row by its phonograph id.
 */
#include "data/campaigns/voice_cp_data_table.h"

#include "data/items/background_table.h"
#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/voices/voice_tables.h"

namespace Manager {

static const SheetOf<&MasterTables::voiceCpDataTable> voiceCpSheet(178);

VoiceCpDataTable::VoiceCpDataTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    table.push_back(
        {.phonograph_id = row[0], .background_id = row[1], .background_time = row[2].IfFilled(), .card_id = row[3]});
}

// The pointer leads into the table's own rows, so it must not outlive the table.
const VoiceCpDataTable::Info* VoiceCpDataTable::GetInfo(PhonographId id) const {
  return FindRow(table, &Info::phonograph_id, id);
}

}  // namespace Manager
