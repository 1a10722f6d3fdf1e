#include "data/april/af_params.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "data/master/server_now.h"

namespace Manager {

constexpr int lastYearWithGame = 2026;

// Until April, the latest game is that of the year before.
static int LatestYear() {
  const DateTime now = ServerNow();
  return now.Month() < 4 ? now.Year() - 1 : now.Year();
}

AFParams::AFParams(const Json& json)
    : status(json.Int("status", 0)),
      year(json.Int("year", LatestYear())),
      af_game_end_time(DataManager::GetDateTimeFromJsonData(json, "af_game_end_time", DateTime::Max)) {
  if (year > lastYearWithGame) status = 0;
}

}  // namespace Manager
