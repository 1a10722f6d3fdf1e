#include "tools/content/written.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <cctype>

#include "core/files.h"
#include "core/text.h"
#include "tools/content/sheets.h"

namespace Content {

namespace fs = std::filesystem;

namespace {

bool IsJapanese(std::string_view word) { return !word.empty() && uint8_t(word[0]) >= 0x80; }

// As modules write it: of a text its first line, of a list its first part.
std::string_view BeginningOf(std::string_view cell) { return cell.substr(0, cell.find_first_of("\n#")); }

// "4/12" of "2027/4/12 0:00:00", since what comes every year is written without one.
std::string_view DayIn(std::string_view date) {
  const std::string_view day = date.substr(0, date.find(' '));
  const size_t slash = day.find('/');
  return slash == day.npos ? std::string_view() : day.substr(slash + 1);
}

struct Place {
  std::string line;  // "5", or "5 or 8"; empty: none
  int words = 0;
};

class TypedFile {
 public:
  // A word of at least `shortest` letters may tell the place without others of the row.
  TypedFile(fs::path file, const Cells& row, size_t shortest = std::string::npos)
      : file_(std::move(file)), shortest_(shortest) {
    const Bytes text = Files::Read(file_).value_or("");
    for (const std::string_view line : Strings::Split(text, "\n")) {
      int& known = known_.emplace_back(0);
      lines_.emplace_back(line);
      for (const std::string& cell : row)
        if (const std::string_view word = BeginningOf(cell); IsJapanese(word) && HasWord(line, word))
          known += int(word.size());
    }
  }

  // The line with this word that stands nearest to the row's others; without any, one of a few.
  Place PlaceOf(std::string_view word) const {
    constexpr size_t few = 3;
    Place best;
    std::vector<std::string> all;
    for (int i = 0; i < std::ssize(lines_); ++i) {
      if (word.empty() || !HasWord(lines_[size_t(i)], word)) continue;
      all.push_back(std::to_string(i + 1));
      if (const int words = WordsAround(i); words > best.words) best = {all.back(), words};
    }
    if (best.words > 0 || word.size() < shortest_ || all.size() > few) return best;
    return {.line = fmt::format("{}", fmt::join(all, " or "))};
  }

  Place PlaceOfMostWords() const {
    const auto most = std::ranges::max_element(known_);
    return {std::to_string(most - known_.begin() + 1), *most};
  }

  std::string Name(Place place) const { return fmt::format("{}: line {}", file_.string(), place.line); }

 private:
  int WordsAround(int line) const {
    constexpr int reach = 3;  // of an entry with several lines
    int words = 0;
    for (int i = std::max(0, line - reach); i < std::min(int(known_.size()), line + reach + 1); ++i)
      words += known_[size_t(i)] * (reach + 1 - std::abs(i - line));
    return words;
  }

  fs::path file_;
  size_t shortest_;
  std::vector<std::string> lines_;
  std::vector<int> known_;  // by line: how much of the row's Japanese words it has
};

// What a module may read of plans/: the tables that it names, and all entries.
std::vector<fs::path> PlansOf(const fs::path& module) {
  const fs::path plans = module.parent_path().parent_path() / "plans";
  const Bytes source = Files::Read(module).value_or("");
  std::vector<fs::path> files = FilesIn(plans, ".csv");
  std::erase_if(files, [&](const fs::path& table) { return !source.contains(table.filename().string()); });
  for (const fs::path& folder : {plans, plans / "modes"})
    std::ranges::copy(FilesIn(folder, ".txt"), std::back_inserter(files));
  return files;
}

}  // namespace

bool HasWord(std::string_view line, std::string_view word) {
  const auto isLetter = [&](size_t at) {
    return at < line.size() && (uint8_t(line[at]) >= 0x80 || std::isalnum(uint8_t(line[at])));
  };
  for (size_t at = line.find(word); at != line.npos; at = line.find(word, at + 1))
    if (!isLetter(at - 1) && !isLetter(at + word.size())) return true;
  return false;
}

fs::path ModuleOf(const fs::path& generated) {
  if (!IsGenerated(generated)) return {};
  const std::string file = generated.filename(), name = file.substr(0, file.find('.'));
  const std::string asSheet = fmt::format("\"{}\"", name), inFolder = fmt::format("/{}\"", file);
  for (const fs::path& module : FilesIn(generated.parent_path().parent_path() / "generate", ".py")) {
    const Bytes text = Files::Read(module).value_or("");
    if (text.contains(asSheet) || text.contains(inFolder)) return module;
  }
  return {};
}

std::string PlaceWritten(const fs::path& generated, std::string_view blamed, const Cells& row) {
  constexpr size_t inTheModule = 2, inAnother = 3;
  const fs::path content = generated.parent_path().parent_path(), module = ModuleOf(generated);
  std::vector<TypedFile> files;
  if (!module.empty()) files.emplace_back(module, row, inTheModule);
  for (const fs::path& plan : PlansOf(module)) files.emplace_back(plan, row, inTheModule);
  for (const fs::path& lines : FilesIn(content / "lines", ".csv")) files.emplace_back(lines, row);
  if (IsJapanese(blamed))  // it may be a story's title
    for (const char* const folder : {"stories/characters", "stories/events"})
      for (const fs::path& stories : FilesIn(content / folder, ".story")) files.emplace_back(stories, row);
  for (const std::string_view word : {BeginningOf(blamed), DayIn(blamed)})
    for (const TypedFile& file : files)
      if (const Place place = file.PlaceOf(word); !place.line.empty()) return file.Name(place);

  const auto words = [](const TypedFile& file) { return file.PlaceOfMostWords().words; };
  const auto best = std::ranges::max_element(files, {}, words);
  if (best != files.end() && words(*best) > 0) return best->Name(best->PlaceOfMostWords());

  for (const fs::path& other : FilesIn(content / "generate", ".py")) {  // from which the module may have it
    const TypedFile file(other, {}, inAnother);
    if (const Place place = file.PlaceOf(BeginningOf(blamed)); !place.line.empty()) return file.Name(place);
  }
  return "";
}

}  // namespace Content
