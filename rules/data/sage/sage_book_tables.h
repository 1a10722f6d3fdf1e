// The sage book (the sage is the player): short memos about each character, which the player earns and then opens one
// by one.
#pragma once

#include "util/ids.h"

class Sheet;

namespace Manager {

enum class BookTextId : int32_t {};
// What must reach a memo's condition_value. SubEpiOpen: the character's episodes that were read; Love: the level of
// affection; Understanding: the understanding count; MainStory: the chapter reached.
enum class BookTextOpenType : int32_t { SubEpiOpen = 1, Love, Understanding, MainStory };

class BookTextTable {
 public:
  struct Info {
    BookTextId id{};  // a memo with conditions on several characters has a row for each
    int no = 0;       // shown to the player
    CharaId chara_id{};
    BookTextOpenType open_type{};
    int order = 0;    // its place on the character's page, from 1
    int type_id = 0;  // in a memo with several rows: the character whose value this row tests
    int condition_value = 0;
    std::string open_text;
  };

  BookTextTable() = default;
  explicit BookTextTable(const Sheet& sheet);

  const std::vector<Info>& GetAllInfo() const { return list; }
  std::vector<Info> GetInfoListByCharaId(CharaId charaId) const;
  std::vector<Info> GetInfoListByTextId(BookTextId text_id) const;
  int GetType3InfoCount(CharaId charaId) const;  // how many memos of the type Understanding have several rows

 private:
  std::vector<Info> list;
};

}  // namespace Manager
