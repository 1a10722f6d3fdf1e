// GameData: what belongs to the game as a whole.
#pragma once

#include "data/game_day.h"
#include "data/training/training_auto_home_info.h"
#include "util/storage/of_account.h"

namespace Manager {
struct TrainingAutoResultInfo;
}

namespace AF2026 {
struct Data;
}

namespace Manager::GameData {

// The start of the game's day on which the player logged in, or opened the April game from the title. DateTime::Min:
// the player has begun nothing yet that a new day would make stale.
// Outlives accounts: the title begins it anew.
inline DateTime lastCheckTimeDay;
inline void ResetLastCheckTime() { lastCheckTimeDay = DateTime::Min; }
void BeginDay();                           // notes that the client's data is from today
inline Util::OfAccount<bool> hasLoggedIn;  // whether the player has logged in since the title opened

inline Util::OfAccount<TrainingAutoHomeInfo> trainingAutoHomeInfo;
inline Util::OfAccount<std::shared_ptr<AF2026::Data>> AF2026Data;  // null outside its season
// Null once its screen has shown it.
inline Util::OfAccount<std::shared_ptr<TrainingAutoResultInfo>> trainingAutoResultInfo;

// Called whenever the title opens: forgets the day and the state of automatic training, which the server will report
// again.
void Initialize();

}  // namespace Manager::GameData
