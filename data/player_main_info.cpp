/*
 * Marks a player as returning after seven days away by server time.
 */
#include "data/player_main_info.h"

#include "data/data_manager.h"

namespace Manager {

void PlayerMainInfo::CheckOldPlayer(DateTime lastLogin) {
  constexpr int longAway = 7;
  const TimeSpan away = DataManager::Instance()->GetAcutalServerTime() - lastLogin;
  // A flag that is already set stays set, even after a shorter absence.
  isOldPlayer |= lastLogin != DateTime::Min && away.TotalDays() >= longAway;
}

}  // namespace Manager
