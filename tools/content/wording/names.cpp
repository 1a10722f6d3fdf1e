/*
 * Searches texts for katakana words that come close to a name of the cast without being one. The
 * constructor gives each name the lookalikes that are allowed; Check cuts each line into katakana
 * words, lets exact names pass and compares the others with one name after another. The words are
 * UTF-16, so that one element is one kana.
 */
#include "tools/content/wording/names.h"

#include "core/contains.h"
#include "core/log.h"
#include "core/text.h"

namespace Content {

namespace {

constexpr char16_t longVowel = u'ー';

// Without what is easily mistaken: small letters, voiced ones and long vowels.
std::u16string Simplified(std::u16string_view word) {
  // Both strings need the same length and order, as a letter is replaced by the one at the same
  // index: ガ by カ, ヴ by ウ.
  constexpr std::u16string_view from = u"ガギグゲゴザジズゼゾダヂヅデドバビブベボパピプペポヴァィゥェォッャュョヮ",
                                to = u"カキクケコサシスセソタチツテトハヒフヘホハヒフヘホウアイウエオツヤユヨワ";
  std::u16string simple;
  for (const char16_t letter : word) {
    const size_t at = from.find(letter);
    if (letter != longVowel) simple += at == from.npos ? letter : to[at];
  }
  return simple;
}

// Two neighbours have changed places or, in a long name, one letter is another, missing or too many.
bool HasSlip(std::u16string_view word, std::u16string_view name) {
  constexpr size_t longName = 4;
  // Has to be measured before the loops below shorten the name to where it differs. ミリオ and ミオリ
  // are cut down to リオ and オリ, which is a swap; ナディ and ナディア to nothing and ア, a missing letter.
  const bool isLong = name.size() >= longName;
  while (!word.empty() && !name.empty() && word.front() == name.front()) word.remove_prefix(1), name.remove_prefix(1);
  while (!word.empty() && !name.empty() && word.back() == name.back()) word.remove_suffix(1), name.remove_suffix(1);
  const bool isSwapped = word.size() == 2 && name.size() == 2 && word[0] == name[1] && word[1] == name[0];
  return isSwapped || (isLong && std::max(word.size(), name.size()) == 1);
}

bool IsMisspelt(std::u16string_view word, std::u16string_view name) {
  constexpr size_t shortest = 3;  // others are like too many words
  while (word.size() > name.size() && word.back() == longVowel) word.remove_suffix(1);  // somebody calls: ナディアー！
  const std::u16string simple = Simplified(name);
  // Check lets exact names pass, but a word can also become one by losing its drawn-out end, so it
  // is compared again here.
  return word != name && simple.size() >= shortest && (Simplified(word) == simple || HasSlip(word, name));
}

std::vector<std::u16string> KatakanaWordsIn(std::string_view text) {
  // The last word is the one being built and can stay empty. An empty word resembles no name of
  // three letters or more, so it needs no special care.
  std::vector<std::u16string> words(1);
  for (const char16_t letter : Strings::ToUtf16(text))
    if ((letter >= u'ァ' && letter <= u'ヺ') || letter == longVowel)
      words.back() += letter;
    else if (!words.back().empty())
      words.emplace_back();
  return words;
}

}  // namespace

CastNames::CastNames(const std::filesystem::path& content) {
  const CsvTable cast = CsvTable::Read(content / "cast/cast.csv", "called"),
                 terms = CsvTable::Read(content / "wording/terms.csv");
  for (const Cells& row : cast.rows) {
    Name& name = names_.emplace_back(Strings::ToUtf16(cast.Cell(row, "called")));
    for (const Cells& term : terms.rows)
      if (terms.Cell(term, "word") == cast.Cell(row, "called"))
        std::ranges::move(terms.Words(term, "but"), std::back_inserter(name.lookalikes));
  }
}

void CastNames::Check(const std::string& path, std::string_view text) const {
  int number = 0;
  for (const std::string_view line : Strings::Split(text, "\n")) {
    ++number;
    for (const std::u16string& word : KatakanaWordsIn(line)) {
      // Comes first because the correct name of one person can look like a slip in another's.
      if (std::ranges::find(names_, word, &Name::letters) != names_.end()) continue;
      const std::string written = Strings::FromUtf16(word);
      const auto meant = std::ranges::find_if(names_, [&](const Name& name) {
        return IsMisspelt(word, name.letters) && !Contains(name.lookalikes, written);
      });
      if (meant != names_.end())
        Log::Error(
            "{0}: line {1}: {2} looks like a misspelt {3}. If it is right, content/wording/terms.csv needs the line "
            "{3},,{2},",
            path, number, written, Strings::FromUtf16(meant->letters));
    }
  }
}

}  // namespace Content
