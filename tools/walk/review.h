// What a reviewer would object to in a picture of the screen.
#pragma once

#include <set>

namespace Walks {

// One sentence for each text that is cut, leaves its box, its plate or the screen, overlaps another or is hidden by a
// picture beside it, each control that lies off the screen or under another, or loses taps to a decoration, each
// picture that is missing or one of these stand-ins, for what swallows a tap that the screen is waiting for, and for
// each control that stays live in front of a window's curtain.
std::vector<std::string> ReviewScreen(const std::set<std::string>& standIns);

}  // namespace Walks
