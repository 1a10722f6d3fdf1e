#include "tools/content/sheets.h"

#include <csv.h>

#include <charconv>

#include "core/files.h"
#include "core/log.h"

namespace Content {

namespace {

// Splits CSV text into cells; false when a quote stands where none may.
bool Split(std::string_view text, Z8MasterData::Sheet& rows) {
  struct State {
    Z8MasterData::Sheet& rows;
    Z8MasterData::Row row;
  } state{rows, {}};
  const auto addCell = [](void* cell, size_t size, void* to) {
    static_cast<State*>(to)->row.emplace_back(static_cast<const char*>(cell), size);
  };
  const auto endRow = [](int, void* to) {
    auto& [all, row] = *static_cast<State*>(to);
    all.push_back(std::exchange(row, {}));
  };
  csv_parser parser;
  csv_init(&parser, CSV_STRICT | CSV_STRICT_FINI);
  const bool isRead = csv_parse(&parser, text.data(), text.size(), addCell, endRow, &state) == text.size() &&
                      csv_fini(&parser, addCell, endRow, &state) == 0;
  csv_free(&parser);
  return isRead;
}

class Reader {
 public:
  Z8MasterData::Sheet Read(const std::filesystem::path& file) {
    Z8MasterData::Sheet rows;
    const OrError<Bytes> text = Files::Read(file);
    if (!text) {
      Fault(file, 0, text.error());
      return {};
    }
    if (!Split(*text, rows)) Fault(file, rows.size() + 1, "a quote in the wrong place");
    if (rows.empty()) return {};
    const size_t columns = rows[0].size();
    for (size_t row = 1; row < rows.size(); ++row)
      if (rows[row].size() != columns)
        Fault(file, row + 1, fmt::format("{} cells under {} column names", rows[row].size(), columns));
    rows.erase(rows.begin());
    return rows;
  }

  void Fault(const std::filesystem::path& file, size_t row, std::string_view what) {
    ++faults_;
    Log::Error("{}: row {}: {}", file.string(), row, what);
  }
  int Faults() const { return faults_; }

 private:
  int faults_ = 0;
};

constexpr size_t mostSheets = 1000;

// The number that the file's name begins with; mostSheets without one.
size_t IndexOf(const std::filesystem::path& file) {
  const std::string name = file.filename();
  size_t index = mostSheets;
  std::from_chars(name.data(), name.data() + name.size(), index);
  return std::min(index, mostSheets);
}

}  // namespace

OrError<std::vector<Z8MasterData::Sheet>> ReadSheets(const std::filesystem::path& folder) {
  Reader reader;
  std::vector<Z8MasterData::Sheet> sheets;
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    const size_t index = IndexOf(entry.path());
    if (index == mostSheets) {
      reader.Fault(entry.path(), 0, "the name must begin with the sheet's number");
      continue;
    }
    if (sheets.size() <= index) sheets.resize(index + 1);
    if (!sheets[index].empty()) reader.Fault(entry.path(), 0, fmt::format("there is another sheet {}", index));
    sheets[index] = reader.Read(entry.path());
  }
  if (reader.Faults() > 0) return std::unexpected(fmt::format("{} faults in the sheets", reader.Faults()));
  return sheets;
}

std::string FileOfSheet(const std::filesystem::path& folder, size_t index) {
  for (const auto& entry : std::filesystem::directory_iterator(folder))
    if (IndexOf(entry.path()) == index) return entry.path();
  return folder;
}

}  // namespace Content
