// Lengths of time and dates as screens write them. A length below zero counts as zero.
#pragma once

#include "core/date_time.h"

namespace TimeText {

// A length in the largest of days, hours and minutes that isn't 0.
struct Rough {
  int count;
  std::string_view unit;  // "日", "時間" or "分"
};
Rough Roughly(TimeSpan span);
std::string Left(TimeSpan span);  // "あと3日"

// The hours go on beyond a day.
std::string HoursAndMinutes(TimeSpan span, std::string_view colon = ":");  // "26:05"
std::string Countdown(TimeSpan span, int hourDigits = 2);                  // "26:05:09"

std::string Minute(DateTime time);         // "2027/01/06 12:00"
std::string MinuteInWords(DateTime time);  // "2027年01月06日 12:00"

}  // namespace TimeText
