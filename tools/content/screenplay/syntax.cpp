/*
 * Turns the text of a screenplay into Plays, and the words of a speech into the form that scripts
 * store. Parse goes line by line: a heading opens a Play, and other lines become statements that
 * Nesting hangs into a tree by their indentation. Helpers throw a Mistake without knowing the
 * line; Parse catches it, reports it with the number and goes on. Parse leaves the words of
 * speeches as written: ScriptText is a separate call, which replaces codes and marks and checks
 * that the result fits the window.
 */
#include "tools/content/screenplay/syntax.h"

#include <fmt/core.h>

#include "core/text.h"
#include "story/script/story_info.h"

namespace Content::Screenplay {

namespace {

using story::StoryInfo;
using Strings::Replace;
using Strings::Trim;

// Full-width forms of the marks that structure a line. The words of a speech keep theirs.
std::string HalfWidth(std::string_view text) {
  constexpr std::pair<std::string_view, std::string_view> marks[] = {
      {"：", ":"}, {"（", "("}, {"）", ")"}, {"、", ","}, {"，", ","}, {"＋", "+"}, {"＠", "@"}, {"　", " "}};
  std::string result(text);
  for (const auto& [wide, plain] : marks) result = Replace(result, wide, plain);
  return result;
}

// A run of separators counts as one, so no word is empty: "(smile, nod)" split at "(), " gives
// "smile" and "nod". Separators are compared byte by byte, so full-width ones must be replaced
// beforehand.
Words SplitWords(std::string_view text, std::string_view separators) {
  Words words;
  for (size_t start = 0; (start = text.find_first_not_of(separators, start)) != text.npos;) {
    const size_t end = std::min(text.find_first_of(separators, start), text.size());
    words.emplace_back(text.substr(start, end - start));
    start = end;
  }
  return words;
}

// When it returns false, `text` is unchanged, so callers can try one mark after another on the
// same view.
bool TakePrefix(std::string_view& text, std::string_view plain, std::string_view wide) {
  const size_t length = text.starts_with(plain) ? plain.size() : text.starts_with(wide) ? wide.size() : 0;
  text.remove_prefix(length);
  return length > 0;
}

// The text before the first such mark; `text` keeps what follows it.
std::optional<std::string_view> TakeUntil(std::string_view& text, std::string_view plain, std::string_view wide) {
  // npos is the largest size_t, so the minimum is the earlier of the two marks, and npos if
  // neither occurs.
  const size_t end = std::min(text.find(plain), text.find(wide));
  if (end == text.npos) return std::nullopt;
  const std::string_view before = text.substr(0, end);
  text.remove_prefix(end);
  TakePrefix(text, plain, wide);
  return before;
}

// The line must not be empty, as its first character is read. "ren (smile): Hi" gives the speaker
// "ren", the word "smile" and the text "Hi". A line that starts with neither a quote nor a small
// letter is narration, even with a colon in it; so is one that has no colon.
Statement ParseSpeech(std::string_view line) {
  std::string_view text = line;
  const bool namesSpeaker = line.starts_with('"') || (line[0] >= 'a' && line[0] <= 'z');
  const auto before = namesSpeaker ? TakeUntil(text, ":", "：") : std::nullopt;
  if (!before) return {.text = std::string(line)};

  const std::string head = HalfWidth(*before);
  // Without a parenthesis the head's end stands in for it, and the statement gets no words.
  const size_t opening = std::min(head.find('('), head.size());
  return {.speakers = SplitWords(head.substr(0, opening), "+ "),
          .words = SplitWords(head.substr(opening), "(), "),
          .text = Trim(text)};
}

// A line is any number of directions, and then perhaps a speech; or one answer.
std::vector<Statement> ParseLine(std::string line) {
  std::vector<Statement> statements;
  while (!line.empty()) {
    std::string_view rest = line;
    if (TakePrefix(rest, "?", "？")) return {{.kind = Statement::Kind::Answer, .text = Trim(rest)}};
    // A speech takes the rest of the line, so a [ within it opens no direction.
    if (!TakePrefix(rest, "[", "［")) return statements.push_back(ParseSpeech(rest)), statements;
    const auto inside = TakeUntil(rest, "]", "］");
    if (!inside) throw Mistake("a direction lacks its ]");
    statements.push_back({.kind = Statement::Kind::Direction, .words = SplitWords(Replace(*inside, "　", " "), " ")});
    if (statements.back().words.empty()) throw Mistake("an empty direction");
    // Trimming brings the next [ to the front: "[a b] [c] ren: Hi" becomes two directions and a
    // speech.
    line = Trim(rest);
  }
  return statements;
}

// The first word is the name, even if it is spelled like a flag. Flags may stand anywhere after it
// and are taken out of the title. " ren_01 each Night | Part 1" gives the name "ren_01",
// isForEach, the title "Night" and the subtitle "Part 1".
Play ParseHeading(std::string_view heading, int line) {
  constexpr std::pair<std::string_view, bool Play::*> flags[] = {
      {"each", &Play::isForEach}, {"adult", &Play::isAdult}, {"talk", &Play::isTalk}, {"special", &Play::isSpecial}};
  Play play{.line = line};
  std::string titles;
  for (const std::string& word : SplitWords(heading, " ")) {
    const auto flag = std::ranges::find(flags, word, [](const auto& one) { return std::string(one.first); });
    if (play.name.empty())
      play.name = word;
    else if (flag != std::end(flags))
      play.*flag->second = true;
    else
      titles += word + " ";
  }
  if (play.name.empty()) throw Mistake("a heading names no script");
  std::string_view rest = titles;
  const auto main = TakeUntil(rest, "|", "｜");
  play.title = Trim(main.value_or(rest));
  play.subTitle = main ? Trim(rest) : "";
  return play;
}

// A tab counts as one, like a space of either width, so lines that belong together must be
// indented with the same number of characters.
int IndentOf(std::string_view line) {
  int indent = 0;
  while (TakePrefix(line, " ", "　") || TakePrefix(line, "\t", "\t")) ++indent;
  return indent;
}

// Files statements below the last one that is indented less.
class Nesting {
 public:
  // Drops the levels of the play before, whose pointers may dangle once the list of plays has
  // grown.
  void Begin(std::vector<Statement>& body) { levels_ = {{0, &body}}; }

  void Add(int indent, std::vector<Statement> statements) {
    if (levels_.empty()) throw Mistake("a line before the first heading (== name)");
    // A deeper line goes below the last statement of the current body; if a line held several,
    // that is its last one. With an empty body there is nothing to go below, so the first line
    // after a heading can't be indented. After indents 0 and 4, an indent of 2 drops the level of
    // 4, doesn't match 0 and is a Mistake.
    if (indent > levels_.back().indent && !levels_.back().body->empty())
      levels_.push_back({indent, &levels_.back().body->back().body});
    while (indent < levels_.back().indent) levels_.pop_back();
    if (indent != levels_.back().indent) throw Mistake("this indentation matches no line above");
    std::ranges::move(statements, std::back_inserter(*levels_.back().body));
  }

 private:
  struct Level {
    int indent;
    std::vector<Statement>* body;
  };
  // From the play's body to the innermost one, with rising indents. A body grows only while it is
  // the last level. Adding to it may move its statements, but by then the levels that point into
  // them are gone.
  std::vector<Level> levels_;
};

// ---- texts

constexpr size_t lettersInLine = 22;

// `written` is the code in a screenplay, `stored` the one in a script. `letters` is the room
// reckoned for a usual name, `mostLetters` that for a long one; the two gender codes take one
// letter.
const struct Code {
  std::string_view written, stored;
  size_t letters = 1, mostLetters = 1;  // the room that it takes
} codes[] = {{"{name}", StoryInfo::NicknameCode, 6, 12},
             {"{first}", StoryInfo::FirstnameCode, 5, 5},
             {"{last}", StoryInfo::LastnameCode, 5, 5},
             {"{私}", "<gender>私</gender>"},
             {"{姉}", "<gender>姉</gender>"}};

constexpr std::string_view emphasis = "<color=#ff1568>";

std::string Coloured(const std::string& text) {
  // Splitting at n marks gives n + 1 parts, so an even number of parts means an odd mark. The
  // parts with odd indexes lie within pairs: "a *b* c" colours "b".
  const std::vector<std::string_view> parts = Strings::Split(text, "*");
  if (parts.size() % 2 == 0) throw Mistake("a * has no partner");
  std::string result;
  for (size_t i = 0; i < parts.size(); ++i)
    result += i % 2 == 0 ? std::string(parts[i]) : fmt::format("{}{}{}", emphasis, parts[i], StoryInfo::ColorCodeEnd);
  return result;
}

}  // namespace

std::vector<Play> Parse(std::string_view text, const Complain& complain) {
  std::vector<Play> plays;
  Nesting nesting;
  int number = 0;
  for (const std::string_view raw : Strings::Split(text, "\n")) try {
      // Counted before anything can skip the line, so blank lines and remarks are included and the
      // number fits the file.
      ++number;
      const std::string line = Trim(raw);
      std::string_view rest = line;
      if (line.empty() || TakePrefix(rest, "#", "＃")) continue;
      if (TakePrefix(rest, "==", "＝＝")) {
        nesting.Begin(plays.emplace_back(ParseHeading(rest, number)).body);
        continue;
      }
      std::vector<Statement> statements = ParseLine(line);
      for (Statement& statement : statements) statement.line = number;
      // The indentation comes from `raw`, as `line` has already lost it.
      nesting.Add(IndentOf(raw), std::move(statements));
    } catch (const Mistake& mistake) {
      complain(number, mistake.what());
    }
  return plays;
}

// Works on the stored form: colour tags take no room, and a code counts as a run of x as long as
// the chosen member says. "{name}!" is 7 letters long with `letters` and 13 with `mostLetters`.
static size_t LengthWith(size_t Code::* letters, std::string_view scriptText) {
  std::string text = Replace(Replace(scriptText, emphasis, ""), StoryInfo::ColorCodeEnd, "");
  for (const Code& code : codes) text = Replace(text, code.stored, std::string(code.*letters, 'x'));
  return Strings::Length(text);
}

bool HasCodes(std::string_view scriptText) {
  return std::ranges::any_of(codes, [&](const Code& code) { return scriptText.contains(code.stored); });
}

size_t VisibleLength(std::string_view scriptText) { return LengthWith(&Code::letters, scriptText); }

// A long name may break its line once more.
static size_t MostRows(std::string_view line) {
  // Rounds up, and an empty line still takes a row. 16 letters and a {name} are 22 as usual, but
  // up to 28 with a long name: (28 + 21) / 22 = 2 rows.
  return std::max<size_t>(1, (LengthWith(&Code::mostLetters, line) + lettersInLine - 1) / lettersInLine);
}

std::string ScriptText(std::string_view written, size_t mostLines) {
  if (written.contains("{私}") && written.contains("{姉}"))
    throw Mistake("only one of {私} and {姉} is converted in a text");
  // Tags must be refused before the codes are replaced, since the stored gender codes contain <
  // themselves.
  if (written.contains('<') || written.contains("｜")) throw Mistake("a story has no tags and no readings above words");
  std::string text(written);
  // The order matters: a wide slash first becomes a plain one, which the last pair turns into a
  // line break. Wide braces must be plain before the codes are looked up.
  for (const auto& [wide, plain] : {std::pair("／", "/"), {"＊", "*"}, {"｛", "{"}, {"｝", "}"}, {"/", "\n"}})
    text = Replace(text, wide, plain);
  for (const Code& code : codes) text = Replace(text, code.written, code.stored);
  // Known codes are gone by now, so a brace that is left belongs to none. This needs stored forms
  // without a {.
  if (text.contains('{')) throw Mistake("an unknown code in braces");
  // Colours the text as a whole, so a pair of * may reach over a line break.
  text = Coloured(text);

  const std::vector<std::string_view> lines = Strings::Split(text, "\n");
  if (lines.size() > mostLines)
    throw Mistake(fmt::format("{} lines, where {} fit: {}", lines.size(), mostLines, written));
  // Lines that fit with usual names can still be too many with long ones. With mostLines 2, two
  // lines of which one may take 2 rows add up to 3 and are refused.
  size_t rows = 0;
  for (const std::string_view line : lines) {
    if (const size_t length = VisibleLength(line); length > lettersInLine)
      throw Mistake(fmt::format("a line of {} characters, where {} fit: {}", length, lettersInLine, written));
    rows += MostRows(line);
  }
  if (rows > mostLines)
    throw Mistake(fmt::format("with a long name, {} lines, where {} fit: {}", rows, mostLines, written));
  return text;
}

}  // namespace Content::Screenplay
