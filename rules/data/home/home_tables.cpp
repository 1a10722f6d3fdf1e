/*
 * Loads the Home screen's poses, background effects and birthday voices from four sheets. Poses
 * are grouped by voice, and for single cards first by card; both sheets share one reader because
 * their pose columns lie in the same order. Effects are checked and sorted once on loading, and
 * filtered by the current time at each request. Their hours of the day stay as text until
 * GetLimitTime turns them into a time of the present day, with the parser that also checked them
 * on loading.
 */
#include "data/home/home_tables.h"

#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/voices/voice_type.h"
#include "util/debug.h"

namespace Manager {

static const SheetOf<&MasterTables::character_home_motion_table> motionSheet(52);
static const SheetOf<&MasterTables::character_home_motion_override_table> overrideSheet(82);
static const SheetOf<&MasterTables::heroine_birthday_date_table> birthdaySheet(83);
static const SheetOf<&MasterTables::home_effect_table> effectSheet(117);

// ---- motions

static HomeMotion MotionFrom(const Row& row, int column) {
  // The pose takes four neighbouring columns from `column` on. They begin at 2 in the general
  // sheet, and at 3 in the override sheet, where the voice's name takes column 2.
  return {.start_time = row[column], .body = row[column + 1], .face = row[column + 2], .tere = row[column + 3]};
}

CharacterHomeMotionTable::CharacterHomeMotionTable(const Sheet& sheet) {
  // Poses of a voice stay in the order of the sheet; they aren't sorted by start_time.
  for (const Row& row : sheet.EnabledRows()) dict[row[0].As<std::string_view>()].push_back(MotionFrom(row, 2));
}

CharacterHomeMotionOverrideTable::CharacterHomeMotionOverrideTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict[row[0]][row[2].As<std::string_view>()].push_back(MotionFrom(row, 3));
}

// ---- effects

// Reads "7:30:00". Any further parts must be numbers, but are ignored.
static std::optional<TimeSpan> ParseTimeOfDay(std::string_view text) {
  std::vector<int> parts;
  // A part that isn't a number becomes -1, so the check for negative parts below rejects it as
  // well.
  for (const std::string_view part : Strings::Split(text, ":")) parts.push_back(Strings::ToInt(part).value_or(-1));
  // The number of parts is checked first because std::ranges::min needs at least one element.
  // "24:00:00" is rejected, as hours end at 23.
  if (parts.size() < 3 || std::ranges::min(parts) < 0 || parts[0] > 23 || parts[1] > 59 || parts[2] > 59) return {};
  // "7:30:00" gives 7 * 3600 + 30 * 60 + 0 = 27000 seconds.
  return TimeSpan::FromSeconds(parts[0] * 3600 + parts[1] * 60 + parts[2]);
}

// A text of fewer than three parts isn't malformed: it means that there is no time.
static bool IsMalformedTime(std::string_view text) {
  // Two colons make three parts. So "7:30" passes as having no time, while "7:61:00" is malformed.
  return std::ranges::count(text, ':') >= 2 && !ParseTimeOfDay(text);
}

HomeEffectTable::HomeEffectTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(1, &Cell::Optional)) {
    Info effect{.id = row[0].Optional(),
                .start_time = row[2].Optional(),
                .end_time = row[3].Optional(),
                .effect_file_name = row[4].Optional(),
                .background_id = row[5].Optional(),
                .limit_time_start = row[6].Optional(),
                .limit_time_end = row[7].Optional(),
                .priority_group_no = row[8].Optional()};
    // One bad row costs only that effect: it is logged and left out, and the rest of the sheet
    // still loads.
    if (IsMalformedTime(effect.limit_time_start) || IsMalformedTime(effect.limit_time_end))
      Debug::LogWarningFormat("{}: skipping effect {}, whose hours are malformed", sheet.Name(), effect.id);
    else
      list.push_back(std::move(effect));
  }
  // Sorting here lets GetList merely filter. The sort is stable, so effects of equal priority keep
  // the order of the sheet.
  std::ranges::stable_sort(list, std::ranges::greater(), &Info::priority_group_no);
}

std::vector<HomeEffectTable::Info> HomeEffectTable::GetList() const {
  return RowsWhere(list, [](const Info& effect) {
    // An end of Min stands for no end. It must become Max, or the period would seem to have ended
    // long ago. A start of Min needs no such change, as it is already the earliest time.
    return IsNowWithin(effect.start_time, effect.end_time == DateTime::Min ? DateTime::Max : effect.end_time);
  });
}

DateTime HomeEffectTable::GetLimitTime(std::string_view time) {
  const auto timeOfDay = ParseTimeOfDay(time);
  // The day is the server's calendar day, which begins at midnight, not the game's day from
  // StartOfDay. At 02:00 on the 2nd, "7:30:00" therefore gives 07:30 on the 2nd.
  return timeOfDay ? ServerNow().Date() + *timeOfDay : DateTime::Min;
}

// ---- birthdays

HeroineBirthdayDateTable::HeroineBirthdayDateTable(const Sheet& sheet) {
  // Column 1 holds the voice type here, while the other tables above leave that column unread.
  for (const Row& row : sheet.Rows())
    list.push_back({.start = row[0], .type = row[1], .adult_flag = row[2].Optional()});
}

bool HeroineBirthdayDateTable::GetAdultFlag(VoiceType voiceType) const {
  // The first row of this type decides. A type without a row counts as having no adult voices.
  return OrEmpty(FindRow(list, &Info::type, voiceType)).adult_flag;
}

std::vector<VoiceType> HeroineBirthdayDateTable::GetAdultVoiceType() const {
  return ColumnOf(RowsWith(list, &Info::adult_flag, true), &Info::type);
}

}  // namespace Manager
