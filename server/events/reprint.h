// The reprint event: the player chooses one former event after another, and plays for its rewards again.
#pragma once

#include "server/events/events.h"

namespace Server {

// The rewards for the chosen event's points; none before the first choice.
std::vector<EventStep> StepsOfReprint(const Call& call, const EventTurn& turn);

MultipleReplayEventId ChosenReprint(const Call& call, const EventTurn& turn);  // none before the first choice

}  // namespace Server
