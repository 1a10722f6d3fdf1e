// The game's days, which begin at four in the morning.
#pragma once

#include "core/date_time.h"

namespace Manager::GameData {

constexpr int gameUpdateTimeHour = 4;  // when the game's day begins
DateTime StartOfDay(DateTime time);    // the beginning of the game's day to which the time belongs

}  // namespace Manager::GameData
