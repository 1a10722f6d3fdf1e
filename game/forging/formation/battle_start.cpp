/*
 * Chooses the start request by the stage's mode, sends it and loads the battle scene once the
 * request has succeeded.
 */
#include "forging/formation/battle_start.h"

#include "net/forging_api.h"
#include "net/post_and_wait.h"
#include "resources/scene_manager.h"

namespace Forging {

using namespace Manager;

static ApiRecord RequestFor(Matchup matchup) {
  if (matchup.stage.mode == Mode::trial) return ForgingTrialStartAPI(std::move(matchup));
  if (matchup.stage.mode == Mode::limited) return ForgingLimitedStartAPI(std::move(matchup));
  return ForgingPracticeStartAPI(std::move(matchup));
}

Task<bool> StartBattle(Matchup matchup) {
  // The matchup is moved into the request and can't be read afterwards. On failure no scene is
  // loaded, and the caller goes on.
  if (!co_await PostAndWait(RequestFor(std::move(matchup)))) co_return false;
  SceneManager::Instance()->LoadScene("ForgingBattle");
  co_return true;
}

}  // namespace Forging
