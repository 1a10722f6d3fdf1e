// One-time notices for the player: bonuses, new ranks, titles and the like. Call::Tell and Call::Notify add them to one
// list. Each has a place, which is its path in the JSON of a reply, such as "!title". Its name consists of the key of
// the request whose reply told it, this place and, in a list, its index: "KEY/!title/0". If the notice is an object in
// a list, the object's member "notice" tells the client this name.
//
// A notice stays in the list until the client reports as seen either its name or the whole reply, as "KEY" (for notices
// with Again::isApart, only the name counts). When the game starts anew, all notices that are left are told again.
#pragma once

#include "server/base/call.h"

namespace Server {

// Adds to the reply the notices of this call, and those that waited for the next reply of this endpoint. Called after
// everything else: replies that are stored for repeated requests must not contain notices.
void PutNotices(Call& call);
// Sends this call's notices from the list at `place` as a list at the path `to` of the reply instead, for a screen that
// shows them in a way of its own. If they aren't seen there, they are told again at `place`.
void MoveNotices(Call& call, std::string_view place, std::string_view to);
bool IsUnseen(const Call& call, std::string_view place);  // whether the player has yet to see one at this place
// Replaces the values of the unseen notices at this place. Null drops a notice.
void RenewNotices(Call& call, std::string_view place, const std::function<Json(const Json&)>& renewed);

// ---- notices of a result that is kept until it has been seen. `report` identifies the result (boot/missed_results.h)

// If the player misses this reply, its notices are told again together with the result, not by Home.
void KeepWithResult(Call& call, std::string_view report);
void TellWithResult(Call& call, std::string_view report);  // adds the result's notices to this reply, which repeats it
void LeaveToHome(Call& call, std::string_view report);  // Home tells them, since nobody can ask for the result any more

// ---- replies from before 2027, which were kept together with their notices

// Moves the notices from the reply of a result to the list, where they wait for TellWithResult.
void MoveNoticesOut(Call& call, Json& reply, std::string_view report);
Json WithoutNotices(Json reply);  // returns any other reply without its notices, which Home tells

}  // namespace Server
