/*
 * Finds the start of a game day by moving the time back so that the day begins at midnight,
 * cutting off the hours, and moving it forward again.
 */
#include "data/game_day.h"

namespace Manager::GameData {

DateTime StartOfDay(DateTime time) {
  const TimeSpan shift = TimeSpan::FromHours(gameUpdateTimeHour);
  // 03:59 on the 2nd becomes 23:59 on the 1st, and so gives 04:00 on the 1st; 04:00 on the 2nd
  // gives itself.
  return (time - shift).Date() + shift;
}

}  // namespace Manager::GameData
