/*
 * Starts and clears the state that belongs to the game as a whole; BeginDay stores the start of
 * the server's day, not the moment itself.
 */
#include "data/game_data.h"

#include "data/master/server_now.h"

namespace Manager::GameData {

void BeginDay() { lastCheckTimeDay = StartOfDay(ServerNow()); }

void Initialize() {
  trainingAutoHomeInfo = TrainingAutoHomeInfo();
  ResetLastCheckTime();
  hasLoggedIn = false;
}

}  // namespace Manager::GameData
