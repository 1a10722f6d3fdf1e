/*
 * Turns numbers, dates and lengths of time into display text and partly back, and works on text
 * with colour tags. GetFormatSerifu trims the end, then walks the text piece by piece:
 * ColourTagLength picks out tags, which go straight into the result, and the rest goes through
 * LineFiller, which counts units and breaks lines. SplitByNewLine feeds the same LineFiller
 * without looking at tags. GetStringArray instead cuts coloured text into letters that each carry
 * their own tags. Nothing is kept between calls.
 */
#include "util/text.h"

#include <stdexcept>

#include "core/format.h"
#include "core/text.h"
#include "util/debug.h"

std::string IntExtension::ToSeparate(int value) { return Format("{0:#,0}", value); }

namespace StringExtension {

int FromSeparate(std::string_view value) {
  // Signs and spaces are refused, so "-5" throws; commas may stand anywhere and are dropped.
  const bool isPlain = value.find_first_not_of("0123456789,") == value.npos;
  const auto number = isPlain ? Strings::ToInt(Strings::Replace(value, ",", "")) : std::nullopt;
  return number ? *number : throw std::invalid_argument(fmt::format("\"{}\" is no number", value));
}

static std::string Wrap(std::string_view opening, std::string_view text) {
  return fmt::format("{}{}{}", opening, text, Util::end_color_format);
}
std::string ToBlack(std::string_view text) { return Wrap(Util::black_color_format, text); }
std::string ToWhite(std::string_view text) { return Wrap(Util::white_color_format, text); }
std::string ToRed(std::string_view text) { return Wrap(Util::red_color_format, text); }
std::string ToBlue(std::string_view text) { return Wrap(Util::blue_color_format, text); }
std::string ToOrange(std::string_view text) { return Wrap(Util::orange_color_format, text); }
std::string ToPink(std::string_view text) { return Wrap(Util::pink_color_format, text); }

namespace {

// Copies characters, and starts a new line when the current one is full.
class LineFiller {
 public:
  // Raised to at least 1 before the cast, where -1 would turn into a huge size.
  explicit LineFiller(int charCount) : room_(size_t(std::max(charCount, 1))) {}

  void Add(std::string_view character) {
    // Breaking only when another character follows leaves no newline after the last full line:
    // with 3, "abcdef" becomes "abc\ndef".
    if (used_ >= room_) BreakLine();
    text += character;
    used_ += Strings::Length(character);
  }
  void BreakLine() {
    text += '\n';
    used_ = 0;
  }

  std::string text;

 private:
  size_t room_, used_ = 0;
};

// The length of the colour tag or colour code ("#ff8000") at the text's start; 0 if there is none.
size_t ColourTagLength(std::string_view text) {
  constexpr size_t codeLength = 7;
  if (text.starts_with(Util::end_color_format)) return Util::end_color_format.size();
  if (text.starts_with(Util::color_tag)) {
    // A tag whose ">" isn't on the same line counts as plain text, so 0 comes back.
    const size_t end = text.find_first_of(">\n");
    return end != text.npos && text[end] == '>' ? end + 1 : 0;
  }
  const bool isCode = text.starts_with('#') && text.size() >= codeLength &&
                      text.substr(1, codeLength - 1).find_first_not_of("0123456789ABCDEFabcdef") == text.npos;
  return isCode ? codeLength : 0;
}

}  // namespace

std::string SplitByNewLine(std::string_view str, int charCount) {
  LineFiller filler(charCount);
  for (const std::string_view character : Strings::Characters(str)) filler.Add(character);
  return filler.text;
}

bool IsRemovableChar(char32_t source) { return std::u32string_view(U"\n\r 　").contains(source); }

std::string GetFormatSerifu(std::string_view str, int charCount) {
  // Moves past each character that isn't removable, so only the tail is cut and spaces inside
  // stay. Text of nothing but such characters ends up empty.
  const char* end = str.data();
  for (const std::string_view character : Strings::Characters(str))
    if (!IsRemovableChar(Strings::CodeOf(character))) end = character.data() + character.size();
  const std::string text = Strings::Replace({str.data(), end}, "\r", "");

  LineFiller filler(charCount);
  for (std::string_view rest = text; !rest.empty();) {
    const size_t tag = ColourTagLength(rest);
    const std::string_view piece = tag > 0 ? rest.substr(0, tag) : *Strings::Characters(rest).begin();
    if (tag > 0)
      filler.text += piece;
    else
      piece == "\n" ? filler.BreakLine() : filler.Add(piece);
    // The piece is at least one character, so the loop ends.
    rest.remove_prefix(piece.size());
  }
  return filler.text;
}

}  // namespace StringExtension

namespace Util {

// ---- rich text

static void AddLetters(std::string_view text, std::string_view opening, std::vector<std::string>& letters) {
  const std::string_view closing = opening.empty() ? "" : end_color_format;
  for (const std::string_view letter : Strings::Characters(text))
    letters.push_back(fmt::format("{}{}{}", opening, letter, closing));
}

std::vector<std::string> GetStringArray(std::string_view str) {
  std::vector<std::string> letters;
  while (true) {
    const size_t tag = str.find(color_tag), inside = str.find('>', tag);
    if (tag == str.npos || inside == str.npos) break;
    // Without a closing tag the colour runs to the end of the text.
    const size_t end = std::min(str.find(end_color_format, inside), str.size());
    AddLetters(str.substr(0, tag), "", letters);
    AddLetters(str.substr(inside + 1, end - inside - 1), str.substr(tag, inside + 1 - tag), letters);
    // The cap is for that case too: removing more than the size is undefined.
    str.remove_prefix(std::min(end + end_color_format.size(), str.size()));
  }
  AddLetters(str, "", letters);
  return letters;
}

// ---- dates and numbers

std::string ConvertZ8DateTimeShort(DateTime date) { return date.ToText("yyyy/M/d"); }
std::string ConvertZ8DateTimeLong(DateTime date) { return date.ToText("yyyy/M/d HH:mm"); }
std::string Get3DigitSring(double num) { return Format("{0:#,0}", num); }

int GetRemove3DigitInt(std::string_view numString) {
  const auto number = Strings::ToInt(Strings::Replace(numString, ",", ""));
  if (!number) Debug::LogFormat("Can not Parse to Int (string : {})", numString);
  return number.value_or(0);
}

std::string_view GetRarityString(Manager::Rarity rarity) {
  constexpr std::string_view texts[] = {"", "N", "R", "SR", "SSR"};
  // A negative value turns into a huge index here and gets the empty text as well.
  const auto index = size_t(rarity);
  return index < std::size(texts) ? texts[index] : "";
}

bool CheckString(std::span<const std::string> str) {
  return std::ranges::any_of(str, [](const std::string& text) {
    // An empty text stands as a space, so it makes the answer true.
    const char first = text.empty() ? ' ' : text[0];
    return !(first >= '0' && first <= '9') && !(first >= 'A' && first <= 'Z') && !(first >= 'a' && first <= 'z');
  });
}

// ---- lengths of time

int ConvertMinutesToMs(int minutes, int seconds, int hundredths) {
  return minutes * 60'000 + seconds * 1'000 + hundredths * 10;
}

// 83'459 gives 1, 23 and 45: the last digit is dropped. Minutes aren't carried into hours, so an
// hour gives 60.
MinutesAndSeconds ConvertMsToMinutes(int milliseconds) {
  return {milliseconds / 60'000, milliseconds / 1'000 % 60, milliseconds / 10 % 100};
}

}  // namespace Util
