// The members of the parties that the server makes up as rivals.
#pragma once

#include "data/mission/mission_ids.h"
#include "server/base/call.h"

namespace Server {

// Draws an awakened form that can take this position without training; any can be the leader. Passes over characters in
// `taken`, and adds the drawn one to them.
MissionCharaId DrawForm(const Call& call, MissionCharaPosition position, std::set<CharaId>& taken);

}  // namespace Server
