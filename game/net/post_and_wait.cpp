/*
 * Turns the success and failure callbacks of ApiManager::Post into one bool, which the waiting
 * task gets through a shared Answer.
 */
#include "net/post_and_wait.h"

#include "engine/answer.h"
#include "net/api_manager.h"

namespace Manager {

Task<bool> PostAndWait(ApiRecord request) {
  const Answer<bool> succeeded;
  ApiManager::Instance()->Post(std::move(request), Unowned{[succeeded] { succeeded.Give(true); }},
                               Unowned{[succeeded] { succeeded.Give(false); }});
  co_return co_await succeeded;
}

}  // namespace Manager
