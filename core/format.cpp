/*
 * Replaces the numbered arguments of a pattern by the texts of typed values. FormatValues calls
 * Compose, which copies plain text and leaves each argument to TakeArgument; this picks the value
 * and has its ToText apply the format. Numbers go on to NumberText, which expands short forms,
 * chooses a section by the sign and arranges the digits as ReadLayout prescribes. A part that
 * doesn't fit returns nothing, which travels up to FormatValues, where it becomes a logged error
 * and the unchanged pattern.
 */
#include "core/format.h"

#include <fmt/format.h>

#include "core/log.h"
#include "core/text.h"

namespace {

// Returns the text before and after the first separator.
std::pair<std::string_view, std::string_view> Halves(std::string_view text, char separator) {
  // Without a separator the first half is the whole text and the second is empty; the clamping
  // keeps substr from throwing.
  const size_t end = std::min(text.find(separator), text.size());
  return {text.substr(0, end), text.substr(std::min(end + 1, text.size()))};
}

// Returns the full layout for a short form such as "N1" or "D2".
std::string InFull(std::string_view format) {
  const std::string_view kind = format.substr(0, 1);
  const auto count = Strings::ToInt(format.substr(1));
  // Whatever is too long for a short form, or has no plain number behind its first character,
  // passes as a full layout: "0.##" stays as it is. "N1" becomes "#,0.0" and "D3" becomes "000".
  if (format.size() > 3 || count.value_or(0) < 0 || (!count && format.size() > 1)) return std::string(format);
  if (kind == "D") return std::string(std::max(count.value_or(1), 1), '0');
  const std::string decimals(count.value_or(2), '0');
  if (kind == "N") return "#,0." + decimals;
  if (kind == "F") return "0." + decimals;
  return std::string(format);
}

// The number's layout in a section of a format, such as "+#,0.0#".
struct Layout {
  // Both point into the section's text, which must outlive the layout.
  std::string_view before, after;
  bool groups = false;
  size_t minWhole = 0, minDecimals = 0, maxDecimals = 0;
};

// "+#,0.0#" gives "+" as the text before, groups, at least 1 whole digit, and 1 to 2 decimals. A
// section without '0' or '#' has no place for the number and returns nothing.
std::optional<Layout> ReadLayout(std::string_view section) {
  constexpr std::string_view places = "0#,.";
  if (section.find_first_of("0#") == section.npos) return {};
  const size_t start = section.find_first_of(places);
  const size_t end = std::min(section.find_first_not_of(places, start), section.size());
  const auto [whole, decimals] = Halves(section.substr(start, end - start), '.');

  Layout layout{section.substr(0, start), section.substr(end)};
  layout.groups = whole.contains(',');
  layout.minWhole = size_t(std::ranges::count(whole, '0'));
  // Without a '0', npos + 1 wraps to 0, so no decimal is required.
  layout.minDecimals = decimals.rfind('0') + 1;
  layout.maxDecimals = decimals.size();
  return layout;
}

// Ignores the decimals, as an integer has none; WriteDigits appends the zeros that the layout
// requires.
std::string Digits(int64_t value, size_t) { return fmt::format("{}", value); }
std::string Digits(double value, size_t decimals) { return fmt::format("{:.{}f}", value, decimals); }

// Takes a number without sign: "1234.50".
std::string WriteDigits(const Layout& layout, std::string_view number) {
  const auto halves = Halves(number, '.');
  std::string whole(halves.first), decimals(halves.second);
  // A zero before the point vanishes here and returns only if the layout requires it: 0.5 is ".5"
  // with "#.0" and "0.5" with "0.0".
  whole.erase(0, whole.find_first_not_of('0'));
  if (whole.size() < layout.minWhole) whole.insert(0, layout.minWhole - whole.size(), '0');
  // Works from the right, so earlier commas don't shift later positions: 1234567 becomes 1234,567
  // and then 1,234,567.
  if (layout.groups)
    for (size_t i = whole.size(); i > 3; i -= 3) whole.insert(i - 3, ",");
  while (decimals.size() > layout.minDecimals && decimals.ends_with('0')) decimals.pop_back();
  decimals.resize(std::max(decimals.size(), layout.minDecimals), '0');
  return whole + (decimals.empty() ? "" : "." + decimals);
}

// A format has up to three sections: for numbers above, below and equal to zero.
template <class T>
std::optional<std::string> NumberText(T value, std::string_view format) {
  if (format.empty()) return fmt::format("{}", value);
  const std::string full = InFull(format);
  const auto sections = Strings::Split(full, ";");
  const size_t suited = value > 0 ? 0 : value < 0 ? 1 : 2;
  const bool exists = suited < sections.size();
  // A missing section falls back to the first one.
  const auto layout = ReadLayout(sections[exists ? suited : 0]);
  if (!layout) return {};
  std::string digits = Digits(value, layout->maxDecimals);
  const bool negative = digits.starts_with('-');
  const bool zero = digits.find_first_not_of("-0.") == digits.npos;
  // -0.001 with "0.00" is rounded to "-0.00". Starting again with 0 drops the minus and picks the
  // section for zero; the value is then 0, so this happens only once.
  if (zero && value != 0) return NumberText(T(0), format);
  // A section for negative numbers brings its own sign: -5 is "(5)" with "0;(0)" but "-5" with
  // "0".
  const std::string_view sign = negative && !exists ? "-" : "";
  return fmt::format("{}{}{}{}", sign, layout->before, WriteDigits(*layout, digits.substr(negative)), layout->after);
}

// Removes an argument from the pattern, which starts behind its "{", and returns its text.
std::optional<std::string> TakeArgument(std::string_view& pattern, std::span<const FormatValue> values) {
  const size_t end = pattern.find('}');
  if (end == pattern.npos) return {};
  const auto [number, format] = Halves(pattern.substr(0, end), ':');
  // From "1:#,0}個" this leaves "個", so that Compose goes on behind the argument.
  pattern.remove_prefix(end + 1);
  const auto index = Strings::ToInt(number);
  if (!index || *index < 0 || size_t(*index) >= values.size()) return {};
  return values[*index].ToText(format);
}

std::optional<std::string> Compose(std::string_view pattern, std::span<const FormatValue> values) {
  std::string text;
  for (size_t brace; (brace = pattern.find_first_of("{}")) != pattern.npos;) {
    text += pattern.substr(0, brace);
    const char found = pattern[brace];
    pattern.remove_prefix(brace + 1);
    // Doubled braces are handled first, so "{{" never starts an argument. A single '}' gets no
    // argument below and makes the pattern malformed.
    if (pattern.starts_with(found)) {
      text += found;
      pattern.remove_prefix(1);
      continue;
    }
    const auto argument = found == '{' ? TakeArgument(pattern, values) : std::nullopt;
    if (!argument) return {};
    text += *argument;
  }
  return text.append(pattern);
}

}  // namespace

std::optional<std::string> FormatValue::ToText(std::string_view format) const {
  // A bool or a text ignores the format instead of rejecting it. float has its own case because,
  // without a format, 0.1f would show the digits of its rounding error as a double.
  struct Writer {
    std::string_view format;
    std::optional<std::string> operator()(bool value) { return value ? "True" : "False"; }
    std::optional<std::string> operator()(float value) { return NumberText(value, format); }
    std::optional<std::string> operator()(double value) { return NumberText(value, format); }
    std::optional<std::string> operator()(int64_t value) { return NumberText(value, format); }
    std::optional<std::string> operator()(std::string_view value) { return std::string(value); }
    std::optional<std::string> operator()(DateTime value) {
      return value.ToText(format.empty() ? "yyyy/MM/dd HH:mm:ss" : format);
    }
  };
  return std::visit(Writer{format}, value_);
}

std::string FormatValues(std::string_view pattern, std::span<const FormatValue> values) {
  if (auto text = Compose(pattern, values)) return *text;
  Log::Error("wrong format \"{}\" for {} values", pattern, values.size());
  return std::string(pattern);
}
