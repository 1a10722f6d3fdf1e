// One-time notices for the player: bonuses, new ranks, titles and the like. Call::Tell and Call::Notify add them to one
// list. A notice stays there until the client reports as seen either the notice by its name, such as "KEY/!title/0", or
// the whole reply that told it, as "KEY", the key of its request. Objects in lists bring their name along, as "notice".
// When the game starts anew, all notices that are left are told again.
#pragma once

#include "server/base/call.h"

namespace Server {

// Puts into the reply the notices of this call, and those that waited for a reply of this path. This comes last, so
// that the rule's reply can be kept without them.
void PutNotices(Call& call);
// Moves this reply's notices to another path, for a screen that shows them in a way of its own.
void MoveNotices(Call& call, std::string_view place, std::string_view to);
bool IsUnseen(const Call& call, std::string_view place);  // whether the player has yet to see one at this place
// Replaces the values of the unseen notices at this place. Null drops a notice.
void RenewNotices(Call& call, std::string_view place, const std::function<Json(const Json&)>& renewed);

// ---- notices of a result that is kept until it has been seen (boot/missed_results.h)

void KeepWithResult(Call& call, std::string_view report);  // this reply's notices wait for the result, not for Home
void TellWithResult(Call& call, std::string_view report);  // this reply tells the result's notices again
void LeaveToHome(Call& call, std::string_view report);  // Home tells them, since nobody can ask for the result any more

// ---- replies from before 2027, which were kept together with their notices

void MoveNoticesOut(Call& call, Json& reply, std::string_view report);  // for a result, which tells them again
Json WithoutNotices(Json reply);                                        // for other replies: Home tells them

}  // namespace Server
