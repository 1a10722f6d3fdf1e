/*
 * Converts between calendar parts and ticks counted from January 1 of year 1, and reads and writes
 * dates as text. FromParts decides which parts form a date: the constructor throws where it
 * returns nothing, while Parse returns nothing too. Parse leads one Reader through the date, then
 * the time and zone if there are any, and text left over at the end means failure. Local time is
 * UTC shifted by the device's offset, and the result doesn't record that shift.
 */
#include "core/date_time.h"

#include <fmt/format.h>

#include <chrono>
#include <cmath>
#include <ctime>
#include <stdexcept>

namespace {

using std::chrono::day;
using std::chrono::month;
using std::chrono::sys_days;
using std::chrono::year;
using std::chrono::year_month_day;

constexpr int64_t ticksPerDay = 86400 * TimeSpan::ticksPerSecond;
constexpr sys_days firstDay = year(1) / 1 / 1;

// The division drops the time of day. Ticks of a DateTime are never negative, so it always rounds
// down to the day's start.
year_month_day Calendar(DateTime date) { return firstDay + std::chrono::days(date.Ticks() / ticksPerDay); }

struct Parts {
  int year, month, day, hour = 0, minute = 0, second = 0;
};

// The ranges are checked before the chrono types are built, as these hold only small numbers. ok()
// then refuses days that the month lacks, such as February 30. January 2 of year 1 gives 1 day, or
// 864,000,000,000 ticks.
std::optional<DateTime> FromParts(const Parts& p) {
  const auto within = [](int value, int first, int last) { return value >= first && value <= last; };
  if (!within(p.year, 1, 9999) || !within(p.month, 1, 12) || !within(p.day, 1, 31)) return {};
  if (!within(p.hour, 0, 23) || !within(p.minute, 0, 59) || !within(p.second, 0, 59)) return {};
  const year_month_day date(year(p.year), month(unsigned(p.month)), day(unsigned(p.day)));
  if (!date.ok()) return {};
  const int64_t days = (sys_days(date) - firstDay).count();
  return DateTime(days * ticksPerDay + (p.hour * 3600 + p.minute * 60 + p.second) * TimeSpan::ticksPerSecond);
}

DateTime FromUnix(std::chrono::system_clock::duration sinceEpoch) {
  using Ticks = std::chrono::duration<int64_t, std::ratio<1, TimeSpan::ticksPerSecond>>;
  // firstDay lies before 1970, so its negated day count is the distance from year 1 to the Unix
  // epoch.
  return DateTime(-firstDay.time_since_epoch().count() * ticksPerDay +
                  std::chrono::duration_cast<Ticks>(sinceEpoch).count());
}

// Asks for the offset that applies at this very moment, so summer time is respected. Only whole
// seconds are added, which keeps the fraction of the second.
DateTime ToLocal(DateTime utc) {
  const time_t seconds = (utc - DateTime(1970, 1, 1)).Ticks() / TimeSpan::ticksPerSecond;
  tm local{};
  localtime_r(&seconds, &local);
  return utc.AddSeconds(double(local.tm_gmtoff));
}

// Reads a text from its start. A part that doesn't match stays unread.
class Reader {
 public:
  explicit Reader(std::string_view text) : text_(text) {}

  bool AtEnd() const { return text_.empty(); }

  // Consumes one character if it is among the given ones; otherwise returns 0 and leaves the text
  // as it is. The digit '0' is a nonzero character and so still counts as true.
  char Take(std::string_view anyOf) {
    if (text_.empty() || !anyOf.contains(text_[0])) return 0;
    const char taken = text_[0];
    text_.remove_prefix(1);
    return taken;
  }

  bool SkipBlanks() {
    const size_t size = text_.size();
    while (Take(" \t\r\n")) {
    }
    return text_.size() < size;
  }

  // Leaves digits beyond maxDigits unread: "123" with a maximum of 2 gives 12, and the 3 is left
  // for the next step. When it returns false, the digits it saw are already consumed, so callers
  // give up instead of trying another reading.
  bool Number(int minDigits, int maxDigits, int& value) {
    int digits = 0;
    value = 0;
    for (char digit; digits < maxDigits && (digit = Take("0123456789")); ++digits) value = value * 10 + digit - '0';
    return digits >= minDigits;
  }

  // "25" adds 2 * 1,000,000 and 5 * 100,000, which makes 2,500,000 ticks. From the eighth digit on
  // the unit is 0, so finer digits are consumed without effect.
  int64_t Fraction() {
    int64_t ticks = 0, unit = TimeSpan::ticksPerSecond;
    while (const char digit = Take("0123456789")) ticks += (unit /= 10) * (digit - '0');
    return ticks;
  }

 private:
  std::string_view text_;
};

bool ReadDate(Reader& reader, Parts& parts) {
  if (!reader.Number(4, 4, parts.year)) return false;
  const char separator = reader.Take("/-");
  // The second separator must equal the first: "2024/3-1" is refused.
  return separator && reader.Number(1, 2, parts.month) && reader.Take({&separator, 1}) &&
         reader.Number(1, 2, parts.day);
}

bool ReadTime(Reader& reader, Parts& parts, int64_t& fraction) {
  if (!reader.Number(1, 2, parts.hour) || !reader.Take(":") || !reader.Number(2, 2, parts.minute)) return false;
  if (!reader.Take(":")) return true;
  if (!reader.Number(2, 2, parts.second)) return false;
  if (reader.Take(".")) fraction = reader.Fraction();
  return true;
}

// "Z" or "+09:00" as a span from UTC; none at the end of the text.
bool ReadZone(Reader& reader, std::optional<TimeSpan>& zone) {
  reader.SkipBlanks();
  if (reader.AtEnd()) return true;
  int hours = 0, minutes = 0;
  if (!reader.Take("Z")) {
    const char sign = reader.Take("+-");
    if (!sign || !reader.Number(2, 2, hours)) return false;
    reader.Take(":");
    if (!reader.Number(2, 2, minutes)) return false;
    // Both parts take the sign: "-03:30" becomes -180 - 30 = -210 minutes.
    if (sign == '-') hours = -hours, minutes = -minutes;
  }
  zone = TimeSpan::FromMinutes(hours * 60 + minutes);
  reader.SkipBlanks();
  return reader.AtEnd();
}

int PartOf(DateTime date, char letter, size_t digits) {
  switch (letter) {
    case 'y':
      return digits > 2 ? date.Year() : date.Year() % 100;
    case 'M':
      return date.Month();
    case 'd':
      return date.Day();
    case 'H':
      return date.Hour();
    case 'm':
      return date.Minute();
    default:
      return date.Second();
  }
}

}  // namespace

TimeSpan TimeSpan::FromSeconds(double seconds) {
  // int64_t ends near 9.22e18, and converting a larger double is undefined, so the clamping has to
  // come before the conversion.
  constexpr double limit = 9.2e18;
  return TimeSpan(int64_t(std::round(std::clamp(seconds * ticksPerSecond, -limit, limit))));
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
  const auto date = FromParts({year, month, day, hour, minute, second});
  if (!date) throw std::out_of_range(fmt::format("no date {}/{}/{} {}:{}:{}", year, month, day, hour, minute, second));
  *this = *date;
}

DateTime DateTime::Now() { return ToLocal(UtcNow()); }
DateTime DateTime::UtcNow() { return FromUnix(std::chrono::system_clock::now().time_since_epoch()); }

std::optional<DateTime> DateTime::Parse(std::string_view text) {
  Reader reader(text);
  Parts parts{};
  int64_t fraction = 0;
  std::optional<TimeSpan> zone;
  reader.SkipBlanks();
  if (!ReadDate(reader, parts)) return {};
  // Blanks count as the start of a time only if something follows, so "2024/3/1 " is still a bare
  // date. "2024/3/1x" has no time either and fails at the check for the end.
  const bool time = reader.Take("T") || (reader.SkipBlanks() && !reader.AtEnd());
  if (time && (!ReadTime(reader, parts, fraction) || !ReadZone(reader, zone))) return {};
  if (!reader.AtEnd()) return {};
  const auto date = FromParts(parts);
  if (!date) return {};
  const DateTime exact(date->ticks_ + fraction);
  // The zone is the lead over UTC and is therefore subtracted: 09:00 at +09:00 is 00:00 UTC.
  return zone ? ToLocal(exact - *zone) : exact;
}

int DateTime::Year() const { return int(Calendar(*this).year()); }
int DateTime::Month() const { return int(unsigned(Calendar(*this).month())); }
int DateTime::Day() const { return int(unsigned(Calendar(*this).day())); }
// Day 0, January 1 of year 1, is a Monday, hence the + 1 when Sunday is 0.
int DateTime::DayOfWeek() const { return int((ticks_ / ticksPerDay + 1) % 7); }

int DateTime::DaysInMonth(int year, int month) {
  return int(unsigned(year_month_day(std::chrono::year(year) / month / std::chrono::last).day()));
}

std::string DateTime::ToText(std::string_view pattern) const {
  constexpr std::string_view letters = "yMdHms";
  std::string text;
  for (size_t i = 0; i < pattern.size();) {
    const char c = pattern[i];
    if (letters.contains(c)) {
      const size_t end = std::min(pattern.find_first_not_of(c, i), pattern.size());
      // The run's length is a minimum width: in December "M" still writes 12.
      fmt::format_to(std::back_inserter(text), "{:0{}}", PartOf(*this, c, end - i), end - i);
      i = end;
    } else if (c == '\'' || c == '"') {
      // Without a closing quote the rest of the pattern is copied, and i then lies beyond the
      // size, which ends the loop.
      const size_t end = std::min(pattern.find(c, i + 1), pattern.size());
      text += pattern.substr(i + 1, end - i - 1);
      i = end + 1;
    } else {
      text += c;
      ++i;
    }
  }
  return text;
}
