#include "data/sage/sage_book.h"

#include "data/data_manager.h"

namespace Manager {

bool BookInfo::CheckCanOpenByCharaId(CharaId charaId) const {
  return std::ranges::any_of(Store().book_text_table->GetAllInfo(), [&](const BookTextTable::Info& row) {
    return row.chara_id == charaId && CheckCanOpen(int(row.id));
  });
}

}  // namespace Manager
