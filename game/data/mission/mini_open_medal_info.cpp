/*
 * Keeps medal ids by row id in memory and in a small text file. The file is read once, at the
 * first access through Unseen(), and is written only when SaveData is called, so AddData alone
 * doesn't outlast the program. Damaged lines are skipped one by one.
 */
#include "data/mission/mini_open_medal_info.h"

#include <charconv>
#include <ranges>

#include "util/debug.h"
#include "util/storage/files.h"

namespace Manager {

// Each line is a row id with its medals, such as "1523#3,17".
static std::string Path() { return Util::DataPath() + "/medal.sh"; }

// Drops empty pieces, so "3,,17" gives two. The views point into the text, which must outlive
// them.
static std::vector<std::string_view> PiecesOf(std::string_view text, char separator) {
  std::vector<std::string_view> pieces;
  for (const auto piece : std::views::split(text, separator))
    if (!piece.empty()) pieces.emplace_back(piece.begin(), piece.end());
  return pieces;
}

template <class Number>
static std::vector<Number> NumbersOf(std::string_view text) {  // returns no numbers at all if one is damaged
  std::vector<Number> numbers;
  for (const std::string_view piece : PiecesOf(text, ',')) {
    int number = 0;
    const auto [end, error] = std::from_chars(piece.begin(), piece.end(), number);
    // The second check refuses trailing characters, as in "12a", where from_chars succeeds with
    // 12.
    if (error != std::errc() || end != piece.end()) return {};
    numbers.push_back(Number(number));
  }
  return numbers;
}

void MiniOpenMedalInfo::LoadData() {
  isLoaded = true;
  dict.clear();
  const std::string file = Util::LoadText(Path()).value_or("");
  for (const std::string_view line : PiecesOf(file, '\n')) {
    const auto sides = PiecesOf(line, '#');
    if (sides.size() < 2) continue;
    const auto row = NumbersOf<int>(sides[0]);
    const auto medals = NumbersOf<MedalId>(sides[1]);
    if (row.size() == 1 && !medals.empty()) dict[row[0]] = medals;
  }
}

void MiniOpenMedalInfo::SaveData() {
  std::string file;
  // Unseen() loads the file first if need be, so saving early doesn't wipe the older marks.
  for (const auto& [row, medals] : Unseen()) {
    file += std::to_string(row);
    // The first medal gets '#', and the exchange makes it ',' for the rest.
    for (char separator = '#'; const MedalId medal : medals)
      file += std::exchange(separator, ',') + std::to_string(int(medal));
    file += '\n';
  }
  try {
    Util::SaveText(Path(), file);
  } catch (const std::exception& error) {  // the marks still hold until the program ends
    Debug::LogException(error);
  }
}

void MiniOpenMedalInfo::AddData(int rowId, const std::vector<MedalId>& medalIds) {
  std::vector<MedalId>& medals = Unseen()[rowId];
  for (const MedalId id : medalIds)
    if (!std::ranges::count(medals, id)) medals.push_back(id);
}

MiniOpenMedalInfo::Medals& MiniOpenMedalInfo::Unseen() {
  if (!isLoaded) LoadData();
  return dict;
}

}  // namespace Manager
