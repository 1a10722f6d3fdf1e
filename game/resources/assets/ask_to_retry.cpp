/*
 * Turns the error dialog's two callbacks into one awaited bool: each gives its value to the shared
 * answer, which resumes the coroutine.
 */
#include "resources/assets/ask_to_retry.h"

#include "engine/answer.h"
#include "engine/standstill.h"
#include "resources/day_change.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"

namespace Manager {

Task<bool> AskToRetry(std::string errNum, std::string description) {
  if (IsDayOver() || SceneManager::Instance()->State() == SceneManager::Fasing::Closing) {
    // Without this pause, a caller that retries in a loop would repeat its request at once.
    co_await UnscaledSeconds(1);
    co_return true;
  }
  const Standstill standstill;
  const Answer<bool> answer;
  ErrorManager::Instance()->UnaspectedError(Unowned{[answer] { answer.Give(true); }}, errNum, description, "エラー",
                                            Unowned{[answer] { answer.Give(false); }});
  co_return co_await answer;
}

}  // namespace Manager
