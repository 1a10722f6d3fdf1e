/*
 * Loads the enabled rows of the card sheet into a dictionary by card id. Cells are picked by
 * column position, so a change to the sheet's layout must be followed here. Lookups go through
 * GetStarted.
 */
#include "data/cards/character_card_table.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&DataManager::character_card_table> sheet(7);

CharacterCardTable::CharacterCardTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0],
            {.id = row[0],
             .name = row[2],
             .chara_id = row[3],
             .rarity = row[4],
             .kuni = row[5],
             .max_level = row[8],
             .start_time = row[21].Optional()});
}

const CharacterCardTable::Info& CharacterCardTable::GetInfo(CardId id) const { return GetStarted(dict, id); }

}  // namespace Manager
