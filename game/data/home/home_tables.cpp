/*
 * Works out which birthday of the player counts now and picks the voices that were in force on
 * that date.
 */
#include "data/home/home_tables.h"

#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "data/voices/voice_type.h"

namespace Manager {

// ---- birthdays

DateTime HeroineBirthdayDateTable::LastBirthday() {
  const PlayerMainInfo& player = *Store().main_info;
  if (player.birth_month < 1 || player.birth_month > 12) return DateTime::Min;  // the player has set no birthday
  const DateTime now = ServerNow();
  // Only a December birthday seen in January belongs to last year: 28 December, asked for in
  // January 2026, gives 2025. Any other gets the current year, even if it is still to come.
  const int year = now.Month() == 1 && player.birth_month == 12 ? now.Year() - 1 : now.Year();
  // In most years, 29 February becomes 1 March.
  return DateTime(year, player.birth_month, 1).AddDays(player.birth_day - 1);
}

VoiceType HeroineBirthdayDateTable::GetCurrentVoiceType() const {
  const DateTime birthday = LastBirthday();
  VoiceType type = VoiceType::heroine_birthday;
  // The last entry that had started by the birthday wins, so the list must be in ascending order
  // of start.
  for (const Info& voices : list)
    if (voices.start <= birthday) type = voices.type;
  return type;
}

}  // namespace Manager
