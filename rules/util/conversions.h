// Values of the server and of story scripts as the screens use them.
#pragma once

#include "core/geometry.h"
#include "util/ids.h"

namespace Util {

// A place on the stage, in canvas units from its centre. Shares of the stage's size go from 0 to 1, from the lower
// left.
Vec3 GetPosbyString(std::string_view Input);  // "0.5#0.25"; any other text gives the centre, and a warning
Vec3 GetPosbyString(Vec2 shares);

float ShareOf(int part, int whole);  // for gauges: 0 to 1, and 0 when there is no whole

party::IkuseiPartyNo PartyNoToClient(int no);  // the server counts parties from 1
MiniKyaraAnimation GetMiniRandomMotion();

}  // namespace Util
