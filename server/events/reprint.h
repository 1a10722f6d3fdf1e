// The reprint event: the player chooses one former event after another.
#pragma once

#include "server/events/events.h"

namespace Server {

// What the chosen event's points earn; nothing before the first choice.
std::vector<EventStep> StepsOfReprint(const Call& call, const EventTurn& turn);

MultipleReplayEventId ChosenReprint(const Call& call, const EventTurn& turn);  // none before the first choice

}  // namespace Server
