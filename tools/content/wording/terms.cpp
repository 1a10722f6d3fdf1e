/*
 * Goes through the folders of the program and logs each line with a word for which the list of
 * terms has another. HoldsTexts chooses the files, and CheckText applies to each the terms that
 * count at its path. CastNames searches the same text for misspelt names, so a file is read only
 * once for both.
 */
#include "tools/content/wording/terms.h"

#include "core/files.h"
#include "core/log.h"
#include "core/text.h"
#include "tools/content/csv_table.h"
#include "tools/content/wording/names.h"

namespace Content {

namespace fs = std::filesystem;

namespace {

struct Term {
  std::string word;
  // The words to avoid, the longer expressions in which they are right, and the beginnings of the
  // paths where the term counts.
  Cells others, exceptions, places;
};

std::vector<Term> ReadTerms(const fs::path& file) {
  const CsvTable table = CsvTable::Read(file, "word,not,but,where");
  std::vector<Term> terms;
  for (const Cells& row : table.rows)
    terms.push_back({std::string(table.Cell(row, "word")), table.Words(row, "not"), table.Words(row, "but"),
                     table.Words(row, "where")});
  return terms;
}

bool IsFor(const Term& term, std::string_view path) {
  const auto liesIn = [&](std::string_view place) { return path.starts_with(place); };
  // A term without places counts everywhere but in lines and stories; to count there, it has to
  // name them.
  if (term.places.empty()) return !liesIn("content/lines") && !liesIn("content/stories");
  return std::ranges::any_of(term.places, liesIn);
}

bool Says(std::string line, const std::string& word, const Cells& exceptions) {
  if (!line.contains(word)) return false;
  // Cuts out the exceptions instead of skipping the line: with the word "cat" and the exception
  // "category", "a category" passes, but "a cat of this category" is still found.
  for (const std::string& exception : exceptions) line = Strings::Replace(line, exception, "");
  return line.contains(word);
}

void CheckText(const std::string& path, const Bytes& text, const std::vector<Term>& terms) {
  for (const Term& term : terms)
    for (const std::string& other : term.others) {
      // Looks at the text as a whole first, so that only one with the word is split into lines.
      if (!IsFor(term, path) || !text.contains(other)) continue;
      int number = 0;
      for (const std::string_view line : Strings::Split(text, "\n"))
        if (++number; Says(std::string(line), other, term.exceptions))
          Log::Error("{}: line {}: {} is called {} elsewhere", path, number, other, term.word);
    }
}

// Generated files are left out, since the files that they are made from are checked.
bool HoldsTexts(const fs::path& file) {
  constexpr std::string_view endings[] = {".csv", ".txt", ".story", ".html", ".svg", ".py", ".ui", ".cpp", ".h"};
  return std::ranges::find(endings, file.extension()) != std::end(endings) && !file.string().contains(".gen.");
}

}  // namespace

void CheckTerms(const fs::path& program) {
  const fs::path list = "content/wording/terms.csv";
  const std::vector<Term> terms = ReadTerms(program / list);
  const CastNames names(program / "content");
  for (const char* const folder : {"content", "game", "rules", "server"})
    for (const auto& entry : fs::recursive_directory_iterator(program / folder)) {
      const fs::path path = entry.path().lexically_relative(program);
      // The list itself is left out, as it contains all the words to avoid.
      if (!entry.is_regular_file() || !HoldsTexts(path) || path == list) continue;
      const Bytes text = Files::Read(entry.path()).value_or("");
      CheckText(path, text, terms);
      names.Check(path, text);
    }
}

}  // namespace Content
