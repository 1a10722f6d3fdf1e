/*
 * Builds the state of the player's memos from a reply and answers questions about it. Each update
 * makes a whole new BookInfo, so ids and progress that the new reply leaves out are gone.
 */
#include "data/sage/sage_book.h"

#include "core/contains.h"
#include "data/data_manager.h"
#include "data/reply.h"

namespace Manager {

BookInfo::BookInfo(const Json& data)
    : can_open_text_ids(Reply::IdsOf(data, "can_open_text_ids")),
      opened_text_ids(Reply::IdsOf(data, "opened_text_ids")) {
  // If a character comes twice, the later entry replaces the earlier one.
  for (const Json& progress : Reply::ItemsOf(data, "char_progresses"))
    chara_progress_dict[CharaId(progress.Int("char_id"))] = {
        .opened_chara_epi_count = progress.Int("opened_char_epi_count", 0),
        .affection_level = progress.Int("affection_level", 0),
        .understanding_count = progress.Int("understanding_count", 0)};
}

bool BookInfo::CheckCanOpen(int text_id) const { return Contains(can_open_text_ids, text_id); }
bool BookInfo::CheckOpened(int text_id) const { return Contains(opened_text_ids, text_id); }

// The id lists do not say whose memo an id is, so this goes through the table's rows and stops at
// the first one of charaId that can be opened.
bool BookInfo::CheckCanOpenByCharaId(CharaId charaId) const {
  return std::ranges::any_of(Store().book_text_table->GetAllInfo(), [&](const BookTextTable::Info& row) {
    return row.chara_id == charaId && CheckCanOpen(int(row.id));
  });
}

}  // namespace Manager
