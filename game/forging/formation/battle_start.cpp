#include "forging/formation/battle_start.h"

#include "data/data_manager.h"
#include "net/forging_api.h"
#include "net/post_with_retry.h"
#include "resources/scene_manager.h"
#include "util/not_yet.h"

namespace Forging {

using namespace Manager;

static ApiRecord RequestFor(Matchup matchup) {
  if (matchup.stage.mode == Mode::trial) return ForgingTrialStartAPI(std::move(matchup));
  if (matchup.stage.mode == Mode::limited) return ForgingLimitedStartAPI(std::move(matchup));
  return ForgingPracticeStartAPI(std::move(matchup));
}

Task<bool> StartBattle(Matchup matchup) {
  if (!co_await PostWithRetry(RequestFor(std::move(matchup)))) co_return false;
  NotYet("the battle's replay: load the scene ForgingBattle", Asked::ByPlayer);
  Store().ForgingResultFlag = false;  // no result screen would show what the reply has announced
  SceneManager::Instance()->LoadScene("Home");
  co_return true;
}

}  // namespace Forging
