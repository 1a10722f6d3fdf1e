// GameData: what belongs to the game as a whole.
#pragma once

#include "data/training/training_auto_home_info.h"
#include "util/storage/of_account.h"

namespace Manager {
struct TrainingAutoResultInfo;
}

namespace AF2026 {
struct Data;
}

namespace Manager::GameData {

constexpr int gameUpdateTimeHour = 4;  // when the game's day begins

// The server's hour and day when a day was last seen to begin.
constexpr int noSetLastCheckTimeHour = -1;
inline int lastCheckTimeHour = noSetLastCheckTimeHour;
inline std::string lastCheckTimeDay;
inline void ResetLastCheckTime() {
  lastCheckTimeHour = noSetLastCheckTimeHour;
  lastCheckTimeDay.clear();
}

inline Util::OfAccount<TrainingAutoHomeInfo> trainingAutoHomeInfo;
inline Util::OfAccount<std::shared_ptr<AF2026::Data>> AF2026Data;  // null out of its season
inline Util::OfAccount<std::shared_ptr<TrainingAutoResultInfo>>
    trainingAutoResultInfo;  // until its screen has shown it

// Resets what features keep here whenever the title opens, so that nothing survives a transfer or a deletion of the
// account.
void Initialize();

}  // namespace Manager::GameData
