/*
 * Turns the enabled rows of three sheets into tables that are looked up by a draw's or a button's
 * id. Columns are read by position, so a column that moves in a sheet has to move here too; column
 * 1 is not read. Pools and selections add an entry for each row, while offers gather the rows of a
 * button in one list.
 */
#include "server/gacha/sheets.h"

#include "data/master/sheet.h"

namespace Server {

GachaPools::GachaPools(const Sheet& rows) {
  for (const Row& row : rows.EnabledRows())
    AddOnce(dict, row[0],
            {.id = row[0],
             .rates = row[2],
             .cards = row[3],
             .pickUps = row[4],
             .pickUpShare = row[5].Optional(),
             .selectable = row[6],
             .selectCount = row[7].Optional()});
}

GachaOffers::GachaOffers(const Sheet& rows) {
  // The order of the rows becomes the order of the steps: a button's third row lands at index 2.
  for (const Row& row : rows.EnabledRows())
    steps[row[0]].push_back({.costItem = row[2],
                             .costCount = row[3],
                             .limit = row[4].Optional(),
                             .dailyLimit = row[5].Optional(),
                             .lotteryGroup = row[6].Optional(),
                             .text = row[7],
                             .cardCount = row[8].Optional(),
                             .guarantee = row[9].Optional(),
                             .color = row[10].Optional(),
                             .buttonName = row[11]});
}

GachaSelections::GachaSelections(const Sheet& rows) {
  for (const Row& row : rows.EnabledRows())
    AddOnce(dict, row[0],
            {.id = row[0],
             .titles = row[2],
             .tags = row[3],
             .openItem = row[4].Or(ItemID::none),
             .openCount = row[5].Optional(),
             .selectableCount = row[6].Optional()});
}

bool GachaSelections::IsTitle(GachaId id) const {
  // Searches the titles of every selection; the id of a selection itself doesn't count unless it
  // is listed as a title.
  return std::ranges::any_of(dict, [id](const auto& entry) { return std::ranges::count(entry.second.titles, id) > 0; });
}

}  // namespace Server
