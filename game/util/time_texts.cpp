/*
 * Turns time spans and times into the texts that players read: a rough remaining time, clock-like
 * countdowns and dates. Negative spans are shown as zero.
 */
#include "util/time_texts.h"

#include <fmt/format.h>

namespace TimeText {

// Keeps only the largest unit and drops the rest: 1 day and 23 hours become "1日".
static Rough Roughly(int days, int hours, int minutes) {
  if (days >= 1) return {days, "日"};
  if (hours >= 1) return {hours, "時間"};
  return {std::max(minutes, 0), "分"};
}

Rough Roughly(TimeSpan span) { return Roughly(span.Days(), span.Hours(), span.Minutes()); }

std::string Left(TimeSpan span) { return Left(span.Days(), span.Hours(), span.Minutes()); }

std::string Left(int days, int hours, int minutes) {
  const auto [count, unit] = Roughly(days, hours, minutes);
  return fmt::format("あと{}{}", count, unit);
}

std::string HoursAndMinutes(TimeSpan span, std::string_view colon) {
  span = std::max(span, TimeSpan());
  // Days are counted into the hours: 1 day, 2 hours and 5 minutes give "26:05".
  return fmt::format("{:02}{}{:02}", int(span.TotalHours()), colon, span.Minutes());
}

std::string Countdown(TimeSpan span, int hourDigits) {
  span = std::max(span, TimeSpan());
  // The inner braces take hourDigits as the width: with 2, five hours begin with "05", while 100
  // hours still show all three digits.
  return fmt::format("{:0{}}:{:02}:{:02}", int(span.TotalHours()), hourDigits, span.Minutes(), span.Seconds());
}

std::string Minute(DateTime time) { return time.ToText("yyyy/MM/dd HH:mm"); }
std::string MinuteInWords(DateTime time) { return time.ToText("yyyy年MM月dd日 HH:mm"); }

}  // namespace TimeText
