/*
 * Compares what the cast says with the way in which each of them is meant to speak. CheckSpeech
 * collects the files and gives them to one Listener, which finds out who says what: in tables by
 * the speaker column, in screenplays by the names before a colon or by the heading above. FaultsOf
 * then looks at pronouns, names with their titles, forbidden words and spacing. The Listener
 * remembers across files what it has heard and reported, so the order of the files decides which
 * place is named.
 */
#include "tools/content/wording/speech.h"

#include <set>

#include "core/log.h"
#include "core/text.h"
#include "tools/content/csv_table.h"
#include "tools/content/text_file.h"
#include "tools/content/written.h"

namespace Content {

namespace fs = std::filesystem;

namespace {

struct Person {
  // Screenplays name a speaker by key, tables by key or id; name is what is looked for in the
  // speeches of the others.
  std::string key, id, name;
  Cells selves, listeners;  // the words for "I" and "you"
  std::string title;        // behind the names of others
  // others holds whole forms, name and title together, that are right although the title differs
  // from the usual one.
  Cells others, never;
};
using Cast = std::vector<Person>;

Cast ReadCast(const fs::path& sources) {
  const CsvTable cast = CsvTable::Read(sources / "cast/cast.csv", "key,chara,called"),
                 speech = CsvTable::Read(sources / "wording/speech.csv", "key,i,you,title,others,never");
  Cast people;
  for (const Cells& row : speech.rows) {
    // Only who is in both tables gets into the cast. Anybody else is neither checked as a speaker
    // nor looked for as a name.
    const auto who = std::ranges::find(cast.rows, speech.Cell(row, "key"),
                                       [&](const Cells& member) { return cast.Cell(member, "key"); });
    if (who != cast.rows.end())
      people.push_back({std::string(cast.Cell(*who, "key")), std::string(cast.Cell(*who, "chara")),
                        std::string(cast.Cell(*who, "called")), speech.Words(row, "i"), speech.Words(row, "you"),
                        std::string(speech.Cell(row, "title")), speech.Words(row, "others"),
                        speech.Words(row, "never")});
  }
  return people;
}

// ---- what is wrong with a speech

constexpr std::string_view selves[] = {"俺", "おれ", "オレ", "私",     "わたし", "わたくし",
                                       "僕", "ぼく", "ボク", "あたし", "アタシ", "わし"};
constexpr std::string_view listeners[] = {"おまえ", "お前",   "君",     "きみ",  "キミ",
                                          "あなた", "あんた", "そなた", "おぬし"};
// None of these begins another, so it doesn't matter which is tried first.
constexpr std::string_view titles[] = {"さん", "ちゃん", "くん", "君", "様", "さま", "殿"};

enum class Script { Other, Hiragana, Katakana, Kanji };

Script ScriptOf(char16_t letter) {
  if (letter >= u'ぁ' && letter <= u'ん') return Script::Hiragana;
  // The range goes on to ー, so that a long vowel belongs to the katakana word before it.
  if (letter >= u'ァ' && letter <= u'ー') return Script::Katakana;
  return letter >= u'一' && letter <= u'龠' ? Script::Kanji : Script::Other;
}

// Returns the text behind the word, where it first stands by itself: not as a part of a longer word in the same script,
// nor of a kanji's ending. Nothing if it never does.
std::optional<std::string> Behind(std::string_view text, std::string_view word) {
  constexpr std::u16string_view particles = u"はがのもにをとでへ", endings = u"はがのもにをとでへかなだじよね";
  if (!text.contains(word)) return std::nullopt;
  const std::u16string all = Strings::ToUtf16(text), sought = Strings::ToUtf16(word);
  const Script script = ScriptOf(sought[0]);
  for (size_t at = 0; (at = all.find(sought, at)) != all.npos; ++at) {
    const char16_t last = at > 0 ? all[at - 1] : u' ';
    const std::u16string rest = all.substr(at + sought.size());
    // At the end of the text rest[0] is the terminating zero, which counts as Other, so a word can
    // end there.
    const Script before = ScriptOf(last), after = ScriptOf(rest[0]);
    // In "今日はわたしが" the neighbours of わたし are hiragana too, but は and が are particles and so mark
    // its edges. Another script also marks one, except for a kanji in front, to which the hiragana
    // may belong as its ending.
    const bool begins =
        before == Script::Other || particles.contains(last) || (before != script && before != Script::Kanji);
    // 私 in "私立" fails here: 立 is a kanji as well and no ending.
    const bool ends = after == Script::Other || endings.contains(rest[0]) || after != script;
    if (begins && ends) return Strings::FromUtf16(rest);
  }
  return std::nullopt;
}

std::string WithoutQuotes(std::string text) {
  constexpr std::string_view opening = "「", closing = "」";
  // An opening mark without a closing one takes the remaining text with it.
  for (size_t start; (start = text.find(opening)) != text.npos;) {
    const size_t end = text.find(closing, start);
    text.erase(start, end == text.npos ? end : end + closing.size() - start);
  }
  return text;
}

template <class Words>
bool IsAmong(std::string_view word, const Words& words) {
  return std::ranges::find(words, word) != std::end(words);
}

// Several words can be right for one speaker; the first of them is the one that the message
// proposes. Each wrong word is reported once per speech, however often it occurs.
void CheckPronouns(std::string_view text, std::span<const std::string_view> all, const Cells& own, Cells& faults) {
  for (const std::string_view word : all)
    if (!IsAmong(word, own) && Behind(text, word)) faults.push_back(fmt::format("says {}, not {}", own[0], word));
}

void CheckName(std::string_view text, std::string_view name, const Person& speaker, Cells& faults) {
  // Only the first place where the name stands by itself counts. For a speaker with the title さん,
  // "ミオリちゃん" gives "says ミオリさん, not ミオリちゃん", unless others lists it. A bare name is right if the
  // speaker's title is empty.
  const std::optional<std::string> rest = Behind(text, name);
  if (!rest) return;
  const auto title = std::ranges::find_if(titles, [&](std::string_view one) { return rest->starts_with(one); });
  const std::string_view used = title == std::end(titles) ? "" : *title;
  const std::string called = fmt::format("{}{}", name, used);
  if (used != speaker.title && !IsAmong(called, speaker.others))
    faults.push_back(fmt::format("says {}{}, not {}", name, speaker.title, called));
}

// Whether another sentence follows "！" or "？" without a full-width space. One that goes on (！と, ！って) needs none.
bool IsCrowded(std::string_view speech) {
  constexpr std::u16string_view marks = u"！？", goingOn = u"とっじ";
  const std::u16string text = Strings::ToUtf16(speech);
  // In "え！？本当" the first mark is followed by another, which is Other, and only the second by a
  // letter. Behind a mark at the very end stands the terminating zero, also Other.
  for (size_t at = 0; (at = text.find_first_of(marks, at)) != text.npos; ++at)
    if (ScriptOf(text[at + 1]) != Script::Other && !goingOn.contains(text[at + 1])) return true;
  return false;
}

Cells FaultsOf(std::string_view speech, const Person& speaker, const Cast& cast) {
  const std::string text = WithoutQuotes(Strings::Replace(speech, "/", ""));  // a slash breaks a line
  Cells faults;
  // Gets the speech with its slashes, because a line break after the mark separates the sentences
  // too and would be gone from text.
  if (IsCrowded(speech)) faults.emplace_back("needs a full-width space between ！ or ？ and the next sentence");
  CheckPronouns(text, selves, speaker.selves, faults);
  CheckPronouns(text, listeners, speaker.listeners, faults);
  // The player's name is written as a placeholder, and the speaker's title has to follow it as it
  // does a name of the cast.
  for (const std::string_view player : {"{name}", "#NN#"}) CheckName(text, player, speaker, faults);
  // Speakers may say their own name with any title or none.
  for (const Person& other : cast)
    if (other.key != speaker.key) CheckName(text, other.name, speaker, faults);
  // Unlike pronouns, these are found inside longer words too.
  for (const std::string& word : speaker.never)
    if (text.contains(word)) faults.push_back(fmt::format("never says {}", word));
  return faults;
}

// ---- who speaks where

class Listener {
 public:
  explicit Listener(const fs::path& sources) : cast_(ReadCast(sources)) {}

  void HearTable(const fs::path& file) {
    const CsvTable table = CsvTable::Read(file);
    const size_t text = table.Column("text").value_or(0);
    for (size_t row = 0; row < table.rows.size(); ++row)
      for (const Person& person : cast_)
        if (const auto speaker = table.Cell(table.rows[row], "speaker"); speaker == person.key || speaker == person.id)
          Hear(person, table.rows[row][text], {file, table.lines[row], row, text});
  }

  // "[wait 1] miori+teo (smile): …", "> lin: …" and "lin smile: … | teo: …". A heading that is only a name begins pages
  // of that person, who says there whatever nobody else does.
  void HearScreenplay(const fs::path& file) {
    std::string_view owner;
    // Has to live as long as the loop, since owner and the parts are views into it.
    const std::string whole = ReadText(file);
    for (size_t row = 0; const std::string_view line : Strings::Split(whole, "\n")) {
      // A heading that is nobody's key still ends the pages of the person before, as owner then
      // fits no one.
      if (line.starts_with("== ")) owner = line.substr(3);
      for (const std::string_view part : Strings::Split(line, " | ")) HearPart(part, owner, {file, row + 1, row, 0});
      ++row;
    }
  }

 private:
  struct Place {
    // A reference, so a Place must not outlive the call for which it was made.
    const fs::path& file;
    size_t line;         // from 1
    size_t row, column;  // for PlaceWritten

    std::string ToText() const {
      // For a generated file this is the place from which the text comes; for others PlaceWritten
      // returns nothing, and the file's own line is shown.
      return PlaceWritten(file, row, column).value_or(fmt::format("{}: line {}", file.string(), line));
    }
  };

  void HearPart(std::string_view part, std::string_view owner, const Place& place) {
    const size_t colon = part.find(':');
    const std::string text = Strings::Trim(part.substr(colon + 1));  // all of it without a colon
    std::string head(part.substr(0, colon));
    // Removes directions such as "[wait 1]". Without a "]", rfind returns npos, and npos + 1 is 0,
    // so nothing is erased.
    head.erase(0, head.rfind(']') + 1);
    // "miori+teo (smile)" becomes the words miori, teo and smile; one that is no key is ignored. A
    // key can only be found here if it consists of the letters a to z.
    for (char& letter : head)
      if (letter < 'a' || letter > 'z') letter = ' ';
    const auto names = Strings::Split(head, " ");
    const bool hasSpeaker = std::ranges::any_of(cast_, [&](const Person& one) { return IsAmong(one.key, names); });
    // Each person named says the part. Only if nobody is named does it go to the owner of the
    // pages.
    for (const Person& person : cast_)
      if (hasSpeaker ? IsAmong(person.key, names) : person.key == owner) Hear(person, text, place);
  }

  // Generated files repeat what others hold, some with another sign where a line breaks.
  void Hear(const Person& speaker, std::string_view text, const Place& place) {
    // The key is part of the pair because the same words can be right for one person and wrong for
    // another.
    if (!said_.emplace(speaker.key, text).second) return;
    for (const std::string& what : FaultsOf(text, speaker, cast_))
      if (const std::string fault = fmt::format("{}: {} {}", place.ToText(), speaker.key, what);
          told_.insert(fault).second)
        Log::Error("{}", fault);
  }

  const Cast cast_;
  std::set<std::pair<std::string, std::string>> said_;
  // Holds whole messages: two variants of a speech can lead back to the same place with the same
  // fault.
  std::set<std::string> told_;
};

}  // namespace

void CheckSpeech(const fs::path& sources) {
  std::vector<fs::path> files;
  for (const char* const folder : {"lines", "stories", "lists"})
    for (const auto& entry : fs::recursive_directory_iterator(sources / folder)) files.push_back(entry.path());
  // Written files go first, so that Hear skips the repetitions in generated ones and a fault is
  // reported where the text was written.
  std::ranges::stable_partition(files, [](const fs::path& file) { return !file.string().contains(".gen."); });
  Listener listener(sources);
  for (const fs::path& file : files) {
    // The list also contains folders and files of other kinds, which the extension sorts out here.
    if (file.extension() == ".csv") listener.HearTable(file);
    if (file.extension() == ".txt" || file.extension() == ".story") listener.HearScreenplay(file);
  }
}

}  // namespace Content
