// Converts values of the server and of story scripts to the form that screens use.
#pragma once

#include "core/geometry.h"
#include "util/ids.h"

namespace Util {

// These convert a place on the stage, given as fractions of its size from the lower left, to canvas units from its
// centre.
Vec3 GetPosbyString(std::string_view Input);  // "0.5#0.25"; any other text gives the centre, and a warning
Vec3 GetPosbyString(Vec2 shares);

float ShareOf(int part, int whole);  // for gauges: the fraction, from 0 to 1; 0 if `whole` is 0

party::IkuseiPartyNo PartyNoToClient(int no);  // the server counts parties from 1
MiniKyaraAnimation GetMiniRandomMotion();      // for a mini character on a menu

}  // namespace Util
