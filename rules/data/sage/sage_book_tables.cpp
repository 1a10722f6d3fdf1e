/*
 * Loads the memo sheet into a list and answers lookups by character or by memo id with copies of
 * the matching rows.
 */
#include "data/sage/sage_book_tables.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"

namespace Manager {

static const SheetOf<&MasterTables::book_text_table> sageBookSheet(78);

BookTextTable::BookTextTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    list.push_back({.id = row[0],
                    .no = row[2],
                    .chara_id = row[3],
                    .open_type = row[4],
                    .order = row[5],
                    .type_id = row[6].Optional(),
                    .condition_value = row[7],
                    .open_text = row[8]});
}

std::vector<BookTextTable::Info> BookTextTable::GetInfoListByCharaId(CharaId charaId) const {
  return RowsWith(list, &Info::chara_id, charaId);
}

std::vector<BookTextTable::Info> BookTextTable::GetInfoListByTextId(BookTextId text_id) const {
  return RowsWith(list, &Info::id, text_id);
}

int BookTextTable::GetType3InfoCount(CharaId charaId) const {
  std::vector<BookTextId> shared;
  // The other rows of a shared memo may belong to other characters, so the count runs over the
  // whole list and not just over this character's rows. AddIfMissing keeps a memo with two rows
  // for this character from being counted twice.
  for (const Info& row : RowsWith(list, &Info::chara_id, charaId, &Info::open_type, BookTextOpenType::Understanding))
    if (std::ranges::count(list, row.id, &Info::id) > 1) AddIfMissing(shared, row.id);
  return int(shared.size());
}

}  // namespace Manager
