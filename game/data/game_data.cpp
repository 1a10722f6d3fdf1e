#include "data/game_data.h"

#include "data/master/server_now.h"

namespace Manager::GameData {

DateTime StartOfDay(DateTime time) {
  const TimeSpan shift = TimeSpan::FromHours(gameUpdateTimeHour);
  return (time - shift).Date() + shift;
}

void BeginDay() { lastCheckTimeDay = StartOfDay(ServerNow()); }

void Initialize() {
  trainingAutoHomeInfo = TrainingAutoHomeInfo();
  ResetLastCheckTime();
  hasLoggedIn = false;
}

}  // namespace Manager::GameData
