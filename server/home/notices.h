// What the player is told once: bonuses, new ranks, titles and the like. A notice is kept until the client goes on with
// another request. When it begins anew instead, the next home reply tells of it again, unless the player had seen it:
// with "x-seen" the client names the last request whose reply it has shown.
#pragma once

#include "server/base/call.h"

namespace Server {

void SendNotices(Call& call);     // in a home reply: all that wait
void NoteWhatIsTold(Call& call);  // by any reply, once it is complete
// Before an edit, which is also sent as the player leaves: that the client goes on with it proves nothing.
void KeepUnseen(Call& call);
// Instead, for a reply that is kept whole: it, with what else it tells to a client that begins anew.
Json TakeWhatIsTold(Call& call);

}  // namespace Server
