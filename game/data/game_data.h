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

// The start of the game's day on which the player logged in, or opened the title's April game. Min: they have begun
// nothing yet that a new day could make stale.
// Outlives accounts: the title begins it anew.
inline DateTime lastCheckTimeDay;
inline void ResetLastCheckTime() { lastCheckTimeDay = DateTime::Min; }
void BeginDay();                           // what the client holds is of today
inline Util::OfAccount<bool> hasLoggedIn;  // since the title has opened

inline Util::OfAccount<TrainingAutoHomeInfo> trainingAutoHomeInfo;
inline Util::OfAccount<std::shared_ptr<AF2026::Data>> AF2026Data;  // null out of its season
inline Util::OfAccount<std::shared_ptr<TrainingAutoResultInfo>>
    trainingAutoResultInfo;  // until its screen has shown it

void Initialize();  // whenever the title opens: automatic training and the day are learnt anew

}  // namespace Manager::GameData
