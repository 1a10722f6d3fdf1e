// The members of the parties that the server makes up as rivals.
#pragma once

#include "data/mission/mission_ids.h"
#include "server/base/call.h"

namespace Server {

// A form that can take the position from the start, as any can lead a mission, and whose character isn't taken yet.
MissionCharaId DrawForm(const Call& call, MissionCharaPosition position, std::set<CharaId>& taken);

}  // namespace Server
