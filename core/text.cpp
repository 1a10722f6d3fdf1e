/*
 * Decodes UTF-8 strictly and builds the text helpers on that. First reads one character from the
 * front of a view; the Characters walk, the counts, the cuts and the conversions go through it, so
 * they step over a malformed byte singly, and re-encoding through Append turns it into U+FFFD. The
 * number parsers trim with WithoutBlanks and then demand that the rest be a value from end to end.
 */
#include "core/text.h"

#include <fmt/format.h>

#include <charconv>
#include <clocale>
#include <cwctype>

namespace Strings {
namespace {

constexpr char32_t broken = 0xFFFD;

struct Character {
  char32_t code;
  size_t size;                                            // in bytes
  size_t Units() const { return code > 0xFFFF ? 2 : 1; }  // 16-bit ones
};

Character First(std::string_view text) {
  // Past the end this reads 0, which is no continuation byte, so a sequence that the text cuts
  // short comes out as broken.
  const auto byte = [text](size_t i) { return i < text.size() ? uint8_t(text[i]) : 0; };
  const int lead = byte(0);
  if (lead < 0x80) return {char32_t(lead), 1};
  if (lead < 0xC0 || lead >= 0xF8) return {broken, 1};

  const size_t size = lead >= 0xF0 ? 4 : lead >= 0xE0 ? 3 : 2;
  // The lead byte holds 7 - size bits of the code: for size 3 the mask is 0x0F, and 0xE3 gives 3.
  char32_t code = lead & (0x7F >> size);
  for (size_t i = 1; i < size; ++i) {
    if ((byte(i) & 0xC0) != 0x80) return {broken, 1};
    code = code << 6 | (byte(i) & 0x3F);
  }
  // Indexed by size. A code below its entry was written with more bytes than it needs, as 0xC0
  // 0x80 for 0.
  constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
  const bool surrogate = code >= 0xD800 && code < 0xE000;
  if (code < smallest[size] || code > 0x10FFFF || surrogate) return {broken, 1};
  return {code, size};
}

void Append(std::string& text, char32_t code) {
  const auto follow = [&](int shift) { text += char(0x80 | (code >> shift & 0x3F)); };
  if (code < 0x80) {
    text += char(code);
  } else if (code < 0x800) {
    text += char(0xC0 | code >> 6);
    follow(0);
  } else if (code < 0x10000) {
    text += char(0xE0 | code >> 12);
    follow(6), follow(0);
  } else {
    text += char(0xF0 | code >> 18);
    follow(12), follow(6), follow(0);
  }
}

std::string_view WithoutBlanks(std::string_view text) {
  // Bytes from 0x80 on fail one of the two tests whether char is signed or not, so a full-width
  // blank gets to the loop below.
  const auto isPlain = [](char letter) { return letter > ' ' && letter < '\x7F'; };
  if (!text.empty() && isPlain(text.front()) && isPlain(text.back())) return text;  // the usual case, for speed
  constexpr std::string_view blanks[] = {" ", "\t", "\n", "\v", "\f", "\r", "\u00A0", "\u3000"};
  // One pass takes at most one blank of each kind from each end, so mixed blanks need passes until
  // one finds nothing.
  for (bool found = true; found;) {
    found = false;
    for (std::string_view blank : blanks) {
      if (text.starts_with(blank)) text.remove_prefix(blank.size()), found = true;
      if (text.ends_with(blank)) text.remove_suffix(blank.size()), found = true;
    }
  }
  return text;
}

template <class T>
std::optional<T> Number(std::string_view text) {
  text = WithoutBlanks(text);
  // from_chars takes a minus but no plus. "+-5" keeps its plus and fails, instead of passing as
  // -5.
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  T value{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // An empty text, a number out of T's range and anything left behind the number all give nothing.
  if (error != std::errc() || end != text.data() + text.size()) return {};
  return value;
}

}  // namespace

Characters::Iterator::Iterator(std::string_view rest) : rest_(rest), size_(First(rest).size) {}

char32_t CodeOf(std::string_view character) { return First(character).code; }

size_t Length(std::string_view text) {
  size_t units = 0;
  for (std::string_view character : Characters(text)) units += First(character).Units();
  return units;
}

std::string Cut(std::string_view text, size_t start, size_t count) {
  std::string part;
  size_t position = 0;
  for (std::string_view character : Characters(text)) {
    const size_t end = position + First(character).Units();
    // The first test keeps end - start from wrapping below zero.
    if (position >= start && end - start <= count) part += character;
    position = end;
  }
  return part;
}

std::vector<std::string_view> Split(std::string_view text, std::string_view separator) {
  // An empty separator would be found at 0 again and again, and the loop would not end.
  if (separator.empty()) return {text};
  std::vector<std::string_view> parts;
  for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + separator.size()))
    parts.push_back(text.substr(0, end));
  parts.push_back(text);
  return parts;
}

std::string Trim(std::string_view text) { return std::string(WithoutBlanks(text)); }

std::string Replace(std::string_view text, std::string_view from, std::string_view to) {
  return fmt::format("{}", fmt::join(Split(text, from), to));
}

std::string Lower(std::string_view text) {
  static const locale_t everyScript = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  std::string lower;
  for (std::string_view character : Characters(text)) Append(lower, towlower_l(First(character).code, everyScript));
  return lower;
}

std::optional<int> ToInt(std::string_view text) { return Number<int>(text); }
std::optional<int64_t> ToLong(std::string_view text) { return Number<int64_t>(text); }

std::optional<float> ToFloat(std::string_view text) {
  text = WithoutBlanks(text);
  if (text.find_first_not_of("+-.,0123456789eE") != text.npos) return {};  // no "nan", no "inf"
  // Commas go only before the point: "1,234.5" is read as "1234.5", while "1.2,3" keeps its comma
  // and fails.
  const size_t whole = std::min(text.find('.'), text.size());
  return Number<float>(Replace(text.substr(0, whole), ",", "").append(text.substr(whole)));
}

std::optional<bool> ToBool(std::string_view text) {
  const std::string word = Lower(WithoutBlanks(text));
  if (word == "true") return true;
  if (word == "false") return false;
  return {};
}

std::u16string ToUtf16(std::string_view text) {
  std::u16string units;
  for (std::string_view character : Characters(text)) {
    const char32_t code = First(character).code;
    // 0xD7C0 is 0xD800 less 0x10000 >> 10, which takes off the pair's offset in one step: U+1F600
    // gives 0xD7C0 + 0x7D = 0xD83D, then 0xDE00.
    if (code > 0xFFFF)
      units += {char16_t(0xD7C0 + (code >> 10)), char16_t(0xDC00 | (code & 0x3FF))};
    else
      units += char16_t(code);
  }
  return units;
}

std::string FromUtf16(std::u16string_view text) {
  std::string characters;
  for (size_t i = 0; i < text.size(); ++i) {
    const char32_t unit = text[i], next = i + 1 < text.size() ? text[i + 1] : 0;
    const bool first = unit >= 0xD800 && unit < 0xDC00, second = next >= 0xDC00 && next < 0xE000;
    // The pair is written as one character below, so its second unit must not come up again.
    if (first && second) ++i;
    const bool alone = unit >= 0xD800 && unit < 0xE000;
    Append(characters, first && second ? ((unit - 0xD7C0) << 10) + (next & 0x3FF) : alone ? broken : unit);
  }
  return characters;
}

}  // namespace Strings
