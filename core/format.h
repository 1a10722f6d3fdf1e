// Fills in patterns that come as data: Format("{0}：あと{1:#,0}個", name, 1200). For patterns that are written in code,
// use fmt::format.
#pragma once

#include <concepts>
#include <variant>

#include "core/date_time.h"

class FormatValue {
 public:
  FormatValue(bool value) : value_(value) {}
  template <class T>
    requires(!std::convertible_to<T*, std::string_view>)
  FormatValue(T*) = delete;  // a pointer would count as true
  FormatValue(float value) : value_(value) {}
  FormatValue(double value) : value_(value) {}
  FormatValue(DateTime value) : value_(value) {}
  FormatValue(std::integral auto value) : value_(int64_t(value)) {}
  FormatValue(const std::convertible_to<std::string_view> auto& value) : value_(std::string_view(value)) {}
  template <class Enum>
    requires std::is_enum_v<Enum>
  FormatValue(Enum value) : value_(int64_t(value)) {}

  // format: the part behind the colon, such as "#,0". Returns nothing when it doesn't suit the value.
  std::optional<std::string> ToText(std::string_view format) const;

 private:
  std::variant<bool, float, double, int64_t, DateTime, std::string_view> value_;
};

std::string FormatValues(std::string_view pattern, std::span<const FormatValue> values);

// {N} stands for argument N, {N:FORMAT} for a number as "#,0", "00", "0.##", "N0", "D2" ... (a half goes to the even
// digit) or for a date as DateTime::ToText writes it; {{ and }} stand for braces. A malformed pattern is logged and
// returned unchanged.
template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
  return FormatValues(pattern, std::initializer_list<FormatValue>{FormatValue(arguments)...});
}
