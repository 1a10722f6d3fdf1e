/*
 * Both callbacks of ApiManager::Post hold a copy of one Answer, so whichever runs gives the
 * waiting task its result.
 */
#include "net/post_with_retry.h"

#include "engine/answer.h"
#include "net/api_manager.h"

namespace Manager {

Task<bool> PostWithRetry(ApiRecord request) {
  const Answer<bool> succeeded;
  ApiManager::Instance()->Post(std::move(request), Unowned{[succeeded] { succeeded.Give(true); }},
                               Unowned{[succeeded] { succeeded.Give(false); }});
  co_return co_await succeeded;
}

}  // namespace Manager
