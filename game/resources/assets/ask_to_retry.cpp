#include "resources/assets/ask_to_retry.h"

#include "engine/answer.h"
#include "resources/error_manager.h"

namespace Manager {

Task<bool> AskToRetry(std::string errNum, std::string description) {
  const Answer<bool> answer;
  // Goes with the dialog: one that is closed without an answer counts as a no.
  std::shared_ptr<void> dialog(nullptr, [answer](void*) { answer.Give(false); });
  ErrorManager::Instance()->UnaspectedError(Unowned{[answer, dialog] { answer.Give(true); }}, errNum, description,
                                            "エラー", Unowned{[answer] { answer.Give(false); }});
  dialog.reset();
  co_return co_await answer;
}

}  // namespace Manager
