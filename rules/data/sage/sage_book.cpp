/*
 * Loads the memos of the sage book and reads the player's progress with them from a reply. A memo
 * can take several rows with the same id, so the lookups in BookTextTable return lists. BookInfo
 * doesn't test a memo's conditions itself: it looks the memo up in the lists of ids that the reply
 * brought.
 */
#include "data/sage/sage_book.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/reply.h"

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

// Counts ids, not rows: if memo 7 has a row for this character and one for another, and memo 8 has
// a single row, the result is 1.
int BookTextTable::GetType3InfoCount(CharaId charaId) const {
  std::vector<BookTextId> shared;
  for (const Info& row : RowsWith(list, &Info::chara_id, charaId, &Info::open_type, BookTextOpenType::Understanding))
    if (std::ranges::count(list, row.id, &Info::id) > 1) AddIfMissing(shared, row.id);
  return int(shared.size());
}

BookInfo::BookInfo(const Json& data)
    : can_open_text_ids(Reply::IdsOf(data, "can_open_text_ids")),
      opened_text_ids(Reply::IdsOf(data, "opened_text_ids")) {
  // Counts that an entry leaves out become 0, and a later entry for the same character replaces
  // the earlier one.
  for (const Json& progress : Reply::ItemsOf(data, "char_progresses"))
    chara_progress_dict[CharaId(progress.Int("char_id"))] = {
        .opened_chara_epi_count = progress.Int("opened_char_epi_count", 0),
        .affection_level = progress.Int("affection_level", 0),
        .understanding_count = progress.Int("understanding_count", 0)};
}

bool BookInfo::CheckCanOpen(int text_id) const { return Contains(can_open_text_ids, text_id); }
bool BookInfo::CheckOpened(int text_id) const { return Contains(opened_text_ids, text_id); }

}  // namespace Manager
