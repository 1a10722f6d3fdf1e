/*
 * Checks how DateTime reads, writes and calculates, and how TimeSpan splits a difference. Most
 * checks go through text: Read parses a string and writes it back in one full pattern, so a single
 * table can hold good and bad input. The zone test changes TZ for the whole process and takes it
 * back at its end.
 */
#include "core/date_time.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>
#include <stdexcept>

namespace {

constexpr const char* full = "yyyy-MM-dd HH:mm:ss";

std::string Read(std::string_view text) {
  const auto date = DateTime::Parse(text);
  return date ? date->ToText(full) : "unreadable";
}

TEST(DateTime, ReadsTheFormsThatDataUses) {
  // The fraction of a second is accepted but not part of the pattern. An hour needs its minutes,
  // both separators of a date must be the same, and 24:00 is no time of day.
  const std::pair<const char*, const char*> cases[] = {
      {"2024/3/1 4:00:00", "2024-03-01 04:00:00"},
      {"2024-04-01 12:00:00", "2024-04-01 12:00:00"},
      {"2024-04-01T12:00:09.1234567", "2024-04-01 12:00:09"},
      {" 2024/12/31  23:59 ", "2024-12-31 23:59:00"},
      {"2024/2/29", "2024-02-29 00:00:00"},
      {"0001/1/1 0:00:00", "0001-01-01 00:00:00"},
      {"9999/12/31 23:59:59", "9999-12-31 23:59:59"},
      {"2023/2/29", "unreadable"},
      {"2024/13/1", "unreadable"},
      {"2024/1/1 24:00:00", "unreadable"},
      {"2024/1-1", "unreadable"},
      {"2024/1/1 4", "unreadable"},
      {"2024/1/1 x", "unreadable"},
      {"0000/1/1", "unreadable"},
      {"12:00", "unreadable"},
      {"", "unreadable"},
  };
  for (const auto& [text, expected] : cases) EXPECT_EQ(Read(text), expected) << text;
}

TEST(DateTime, TurnsATimeWithAZoneIntoTheDevices) {
  // The sign in TZ is reversed: JST-9 lies nine hours ahead of UTC. The C library takes up the
  // change with tzset.
  setenv("TZ", "JST-9", 1);
  tzset();
  EXPECT_EQ(Read("2024-03-31T20:00:00Z"), "2024-04-01 05:00:00");
  // 01:30 at an offset of -01:30 is 03:00 UTC, which is 12:00 nine hours ahead.
  EXPECT_EQ(Read("2024-04-01 01:30:00 -01:30"), "2024-04-01 12:00:00");
  // The clock is read twice, so the difference may be off by up to 0.01 hours, or 36 seconds.
  EXPECT_NEAR((DateTime::Now() - DateTime::UtcNow()).TotalHours(), 9, 0.01);
  unsetenv("TZ");
  tzset();
}

TEST(DateTime, WritesByPattern) {
  const DateTime date(2024, 3, 5, 7, 8, 9);
  EXPECT_EQ(date.ToText("yyyy/MM/dd HH:mm"), "2024/03/05 07:08");
  EXPECT_EQ(date.ToText("M月d日"), "3月5日");
  EXPECT_EQ(date.ToText("H'時'"), "7時");
  // T and Z are no pattern letters and are copied; Z converts nothing to UTC.
  EXPECT_EQ(date.ToText("yyyyMMddTHHmmssZ"), "20240305T070809Z");
  // A quote that is not closed runs to the end of the pattern.
  EXPECT_EQ(date.ToText("'open"), "open");
}

TEST(DateTime, KnowsTheCalendar) {
  EXPECT_EQ(DateTime(2024, 2, 29).AddDays(366), DateTime(2025, 3, 1));
  // Days count from Sunday as 0, so this Monday is 1.
  EXPECT_EQ(DateTime(2024, 4, 1).DayOfWeek(), 1);
  EXPECT_EQ(DateTime::Min.DayOfWeek(), 1);
  EXPECT_EQ(DateTime::DaysInMonth(1900, 2), 28);
  EXPECT_EQ(DateTime(2024, 4, 1, 12, 30).Date(), DateTime(2024, 4, 1));
  EXPECT_EQ(DateTime::Max.ToText(full), "9999-12-31 23:59:59");
  EXPECT_THROW(DateTime(2023, 2, 29), std::out_of_range);
}

TEST(DateTime, SumsStayBetweenMinAndMax) {
  EXPECT_EQ(DateTime::Max.AddDays(1), DateTime::Max);
  EXPECT_EQ(DateTime::Min.AddSeconds(-1), DateTime::Min);
  // So many days fit no 64-bit integer, so the limit has to apply before the sum becomes ticks.
  EXPECT_EQ(DateTime(2024, 1, 1).AddDays(1e300), DateTime::Max);
  EXPECT_EQ(DateTime(2024, 1, 1) - TimeSpan(INT64_MAX), DateTime::Min);
}

TEST(TimeSpan, SplitsIntoParts) {
  const TimeSpan span = DateTime(2024, 1, 3, 2, 30, 5) - DateTime(2024, 1, 1);
  EXPECT_EQ(span.Days(), 2);
  EXPECT_EQ(span.Hours(), 2);
  EXPECT_EQ(span.Minutes(), 30);
  EXPECT_EQ(span.Seconds(), 5);
  // Each part takes the sign of the span: minus 50.5 hours are -2 days, -2 hours and -30 minutes.
  EXPECT_EQ((-span).Hours(), -2);
  EXPECT_DOUBLE_EQ(TimeSpan::FromMinutes(90).TotalHours(), 1.5);
}

}  // namespace
