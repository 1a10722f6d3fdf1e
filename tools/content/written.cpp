#include "tools/content/written.h"

#include <fmt/format.h>

#include <map>
#include <mutex>

#include "tools/content/csv_table.h"
#include "tools/content/sheets.h"

namespace Content {

namespace fs = std::filesystem;

namespace {

// By generated file: for each row the file's name, and the places of its cells.
using Places = std::map<fs::path, std::vector<Cells>>;

Places AskGenerator(const fs::path& content) {
  Places places;
  for (Cells& row : RowsFrom(fmt::format("'{}/generate/run' --places", content.string())))
    places[content / row[0]].push_back(std::move(row));
  return places;
}

// The folder content/, which holds the generator.
fs::path ContentWith(const fs::path& file) {
  fs::path folder = file.parent_path();
  while (folder.has_relative_path() && !fs::exists(folder / "generate/run")) folder = folder.parent_path();
  return folder;
}

}  // namespace

std::optional<std::string> PlaceWritten(const fs::path& file, size_t row, size_t column) {
  if (!IsGenerated(file)) return std::nullopt;
  static std::mutex turn;
  static std::map<fs::path, Places> known;  // by the folder content/
  const fs::path content = ContentWith(file);
  const std::scoped_lock lock(turn);
  const auto [places, isNew] = known.try_emplace(content);
  if (isNew) places->second = AskGenerator(content);
  const std::vector<Cells>& rows = places->second[file];
  if (row >= rows.size() || column + 1 >= rows[row].size()) return std::nullopt;
  return (content.parent_path() / rows[row][column + 1]).string();
}

}  // namespace Content
