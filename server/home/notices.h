// What the player is told once: bonuses, new ranks, titles and the like. A notice stands under the key of the request
// whose reply told it, as "KEY/story/main", until the client names it or that whole reply as seen. When the game begins
// anew, the next home reply tells the rest again.
#pragma once

#include "server/base/call.h"

namespace Server {

void SendNotices(Call& call);                   // in a home reply: all that wait
void NoteWhatIsTold(Call& call);                // by any reply, once it is complete
void TellAgain(Call& call, const Json& reply);  // with the next home reply: what this one told, or would have
Json WithoutNotices(Json reply);                // for one that is sent again after a log-in, which tells them by itself
// Instead, for a reply that is kept whole: it, with what else it tells to a client that begins anew.
Json TakeWhatIsTold(Call& call);

}  // namespace Server
