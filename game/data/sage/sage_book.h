// Which memos of the sage book the player has opened or can open, and what counts for them.
#pragma once

#include "core/ordered_map.h"
#include "data/sage/sage_book_tables.h"

class Json;

namespace Manager {

class BookInfo {
 public:
  struct CharaProgress {
    int opened_chara_epi_count = 0, affection_level = 0, understanding_count = 0;
  };

  BookInfo() = default;
  explicit BookInfo(const Json& data);
  void UpdateBookInfo(const Json& data) { *this = BookInfo(data); }

  bool CheckCanOpen(int text_id) const;
  bool CheckOpened(int text_id) const;
  bool CheckCanOpenByCharaId(CharaId charaId) const;
  CharaProgress GetProgress(CharaId charaId) const { return chara_progress_dict.Get(charaId); }

  std::vector<int> can_open_text_ids, opened_text_ids;
  OrderedMap<CharaId, CharaProgress> chara_progress_dict;
};

}  // namespace Manager
