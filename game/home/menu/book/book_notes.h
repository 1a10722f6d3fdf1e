// The places and texts of the notes in the sage's book. The book has two pages of notes about each character; most
// notes must be unlocked.
#pragma once

#include "core/geometry.h"
#include "data/sage/sage_book.h"

namespace SageBook {

using Row = Manager::BookTextTable::Info;
// The rows of one note: a single row, or for a note shared by several characters, one for each.
using Note = std::vector<Row>;

struct Place {
  Manager::CharaId chara{1};
  int page = 0;  // 0 or 1
  bool operator==(const Place&) const = default;
};
std::optional<Place> Turned(Place place, int direction);  // direction: -1 or 1; empty beyond the first or last page

// ---- slots

struct MemoPose {
  Vec2 position;
  float tilt = 0;  // in degrees
};
struct Slot {
  int page = 0;
  std::optional<size_t> label;  // the index among the page's lines of text; empty for a small memo
  MemoPose pose;                // only for a small memo
};
// sharedCount: the number of shared notes that the character has. Returns none for a row that isn't shown.
std::optional<Slot> SlotOf(const Row& row, bool isShared, int sharedCount);

// ---- texts

std::string MemoText(const Note& note);       // the text on the note's cover
std::string ConditionText(const Note& note);  // the text in the note's window
std::string ProgressText(const Note& note);
std::string SignatureOf(const Note& shared);  // names the speaker and the character whom the note is about
std::string PaperOf(const Note& shared);      // the name of the picture of its paper

}  // namespace SageBook
