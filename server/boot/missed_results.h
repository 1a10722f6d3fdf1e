// The last report of a run pays for it, and the reply shows the result. The player misses that when the reply is lost,
// or when the game ends while the result is shown. Then the server says that the run goes on: the client resumes its
// save, reports the end again, and gets the same reply.
#pragma once

#include "server/base/call.h"

namespace Server {

// `report` is the path of the request that ends the run, or for an exploration that path with its slot.
void KeepResult(Call& call, std::string_view report);            // the reply to this call, instead of an earlier one
bool IsResultKept(const Call& call, std::string_view report);    // the player hasn't seen it yet
bool IsResultMissed(const Call& call, std::string_view report);  // and has logged in again since
// Answers as before, but for the totals, which are today's, and "is_late". False: nothing was missed.
bool RepeatResult(Call& call, std::string_view report);
// For a result that can't be shown any more: gives its reply if the player has missed it. What that told beside the
// result, Home tells.
std::optional<Json> ForgetResult(Call& call, std::string_view report);

}  // namespace Server
