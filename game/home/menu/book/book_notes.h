// Where the notes of the sage's book stand, and what is said about their conditions.
#pragma once

#include "core/geometry.h"
#include "data/sage/sage_book.h"

namespace SageBook {

using Row = Manager::BookTextTable::Info;
using Note = std::vector<Row>;  // its rows: one, or in a shared note one for each character

struct Place {
  Manager::CharaId chara{1};
  int page = 0;  // each character has two
  bool operator==(const Place&) const = default;
};
std::optional<Place> Turned(Place place, int direction);  // -1 or 1; nothing beyond the book's ends

// ---- slots

struct MemoPose {
  Vec2 position;
  float tilt = 0;
};
struct Slot {
  int page = 0;
  std::optional<size_t> label;  // among the page's notes; without one it is a small memo
  MemoPose pose;                // of a small memo
};
// sharedCount: how many shared notes the character has. Nothing for a row that isn't shown.
std::optional<Slot> SlotOf(const Row& row, bool isShared, int sharedCount);

// ---- texts

std::string MemoText(const Note& note);       // on its cover
std::string ConditionText(const Note& note);  // in the window
std::string ProgressText(const Note& note);
std::string SignatureOf(const Note& shared);  // who says it, and about whom
std::string PaperOf(const Note& shared);      // the name of its picture

}  // namespace SageBook
