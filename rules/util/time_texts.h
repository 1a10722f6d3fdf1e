// Durations and dates as screens write them. A negative duration counts as 0.
#pragma once

#include "core/date_time.h"

namespace TimeText {

// A duration in its largest unit: in days, or hours if it is less than a day, or minutes.
struct Rough {
  int count;
  std::string_view unit;  // "日", "時間" or "分"
};
Rough Roughly(TimeSpan span);
std::string Left(TimeSpan span);  // "あと3日"
// Whether players are told how much time is left; a later end only stands for none.
inline bool IsCountedDown(TimeSpan left) { return left.Days() <= 365; }

// Hours aren't split into days.
std::string HoursAndMinutes(TimeSpan span, std::string_view colon = ":");  // "26:05"
std::string Countdown(TimeSpan span, int hourDigits = 2);                  // "26:05:09"

std::string Minute(DateTime time);         // "2027/01/06 12:00"
std::string MinuteInWords(DateTime time);  // "2027年01月06日 12:00"

}  // namespace TimeText
