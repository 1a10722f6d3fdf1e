// Dates of the years 1 to 9999 and the spans between them, in ticks of 100 ns. A date has no time zone.
#pragma once

#include <compare>

class TimeSpan {
 public:
  constexpr TimeSpan() = default;
  constexpr explicit TimeSpan(int64_t ticks) : ticks_(ticks) {}
  static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }
  static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
  static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
  static TimeSpan FromSeconds(double seconds);  // clamped to the longest span

  // The span in parts: 1 day, 2 hours, 3 minutes ... All are negative in a negative span.
  int Days() const { return int(ticks_ / ticksPerSecond / 86400); }
  int Hours() const { return int(ticks_ / ticksPerSecond / 3600 % 24); }
  int Minutes() const { return int(ticks_ / ticksPerSecond / 60 % 60); }
  int Seconds() const { return int(ticks_ / ticksPerSecond % 60); }

  double TotalDays() const { return TotalSeconds() / 86400; }
  double TotalHours() const { return TotalSeconds() / 3600; }
  double TotalMinutes() const { return TotalSeconds() / 60; }
  double TotalSeconds() const { return double(ticks_) / ticksPerSecond; }

  constexpr int64_t Ticks() const { return ticks_; }
  constexpr auto operator<=>(const TimeSpan&) const = default;
  constexpr TimeSpan operator+(TimeSpan o) const { return TimeSpan(ticks_ + o.ticks_); }
  constexpr TimeSpan operator-(TimeSpan o) const { return TimeSpan(ticks_ - o.ticks_); }
  constexpr TimeSpan operator-() const { return TimeSpan(-ticks_); }

  static constexpr int64_t ticksPerSecond = 10'000'000;

 private:
  int64_t ticks_ = 0;
};

class DateTime {
 public:
  static const DateTime Min, Max;  // the first and last moment; data uses both as "not set"

  constexpr DateTime() = default;  // Min
  constexpr explicit DateTime(int64_t ticks) : ticks_(std::clamp(ticks, int64_t(0), maxTicks)) {}
  // Throws std::out_of_range for an impossible date, such as February 30.
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

  static DateTime Now();  // the device's local time
  static DateTime UtcNow();

  // Reads "2024/3/1 4:00:00", "2024-03-01T04:00", "2024/3/1" ... A time with a zone is converted to the device's local
  // time.
  static std::optional<DateTime> Parse(std::string_view text);

  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const { return TimeOfDay().Hours(); }
  int Minute() const { return TimeOfDay().Minutes(); }
  int Second() const { return TimeOfDay().Seconds(); }
  int DayOfWeek() const;  // Sunday is 0
  DateTime Date() const { return *this - TimeOfDay(); }
  TimeSpan TimeOfDay() const { return TimeSpan(ticks_ % (86400 * TimeSpan::ticksPerSecond)); }
  static int DaysInMonth(int year, int month);

  // Replaces each run of y, M, d, H, m or s with that part of the date, zero-padded to the run's length. Text in quotes
  // is copied. An example: "M月d日 HH:mm".
  std::string ToText(std::string_view pattern) const;

  constexpr int64_t Ticks() const { return ticks_; }
  constexpr auto operator<=>(const DateTime&) const = default;
  constexpr TimeSpan operator-(DateTime o) const { return TimeSpan(ticks_ - o.ticks_); }
  // Results are clamped to Min and Max.
  constexpr DateTime operator+(TimeSpan span) const {
    return DateTime(ticks_ + std::clamp(span.Ticks(), -maxTicks, maxTicks));
  }
  constexpr DateTime operator-(TimeSpan span) const {
    return DateTime(ticks_ - std::clamp(span.Ticks(), -maxTicks, maxTicks));
  }
  DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
  DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }

 private:
  static constexpr int64_t maxTicks = 3'155'378'975'999'999'999;

  int64_t ticks_ = 0;
};

inline constexpr DateTime DateTime::Min;
inline constexpr DateTime DateTime::Max{maxTicks};
