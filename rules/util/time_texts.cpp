/*
 * Writes dates, and durations either roughly, in their largest unit, or as on a clock; what is
 * below zero is raised to zero, so a time already past reads as none left.
 */
#include "util/time_texts.h"

#include <fmt/format.h>

namespace TimeText {

Rough Roughly(TimeSpan span) {
  if (span.Days() >= 1) return {span.Days(), "日"};
  if (span.Hours() >= 1) return {span.Hours(), "時間"};
  return {std::max(span.Minutes(), 0), "分"};
}

std::string Left(TimeSpan span) {
  const auto [count, unit] = Roughly(span);
  return fmt::format("あと{}{}", count, unit);
}

std::string HoursAndMinutes(TimeSpan span, std::string_view colon) {
  span = std::max(span, TimeSpan());
  // TotalHours includes the days: a day, two hours and five minutes give 26:05.
  return fmt::format("{:02}{}{:02}", int(span.TotalHours()), colon, span.Minutes());
}

std::string Countdown(TimeSpan span, int hourDigits) {
  span = std::max(span, TimeSpan());
  return fmt::format("{:0{}}:{:02}:{:02}", int(span.TotalHours()), hourDigits, span.Minutes(), span.Seconds());
}

std::string Minute(DateTime time) { return time.ToText("yyyy/MM/dd HH:mm"); }
std::string MinuteInWords(DateTime time) { return time.ToText("yyyy年MM月dd日 HH:mm"); }

}  // namespace TimeText
