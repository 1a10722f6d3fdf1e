// What the player is told once: bonuses, new ranks, titles and the like. Call::Tell and Call::Notify add to one list. A
// notice stays there until the client names it as seen ("KEY/!title/0", after the key of the request whose reply told
// it), or all that this reply has told ("KEY"). An object in a list brings its own name along, as "notice". When the
// game begins anew, the rest is told again.
#pragma once

#include "server/base/call.h"

namespace Server {

// Into the reply: what it tells, and what has waited for it. The rule's reply can be kept without them until then.
void PutNotices(Call& call);
// This reply tells them somewhere else: its screen shows them in a way of its own.
void MoveNotices(Call& call, std::string_view place, std::string_view to);
bool IsUnseen(const Call& call, std::string_view place);  // one for this place waits, or was told
// Those that still wait to be seen at this place, each with what it now has to tell; null: nothing any more.
void RenewNotices(Call& call, std::string_view place, const std::function<Json(const Json&)>& renewed);

// ---- those of a result that is kept until it has been seen (boot/missed_results.h)

void KeepWithResult(Call& call, std::string_view report);  // what this reply tells waits for the result, not for Home
void TellWithResult(Call& call, std::string_view report);  // again, by this reply
void LeaveToHome(Call& call, std::string_view report);     // when nobody can ask for the result any more

// ---- replies from before 2027, which were kept with what they told

void MoveNoticesOut(Call& call, Json& reply, std::string_view report);  // of a result: it tells them again
Json WithoutNotices(Json reply);                                        // of any other: Home tells them

}  // namespace Server
