// Results that the player hasn't seen. The last report of a run grants its rewards, and the reply shows the result. The
// player misses it if the reply is lost, or if the game ends while the result is shown. The server then says that the
// run is still on: the client resumes its save, reports the end again, and gets the same reply.
#pragma once

#include "server/base/call.h"

namespace Server {

// `report` is the path of the request that ends the run, or for an exploration that path with its slot.
void KeepResult(Call& call, std::string_view report);            // keeps this call's reply, in place of an earlier one
bool IsResultKept(const Call& call, std::string_view report);    // the player hasn't seen the result yet
bool IsResultMissed(const Call& call, std::string_view report);  // the player has logged in again without seeing it
// Replies the kept result again, with current totals and "is_late". Returns false if no result was missed.
bool RepeatResult(Call& call, std::string_view report);
// Drops a result that can't be shown any more, and returns its reply if the player has missed it. Home then shows the
// notices that came with it.
std::optional<Json> ForgetResult(Call& call, std::string_view report);

}  // namespace Server
