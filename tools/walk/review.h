// What a reviewer would object to in a picture of the screen.
#pragma once

#include <set>

namespace Walks {

// Returns one sentence for each flaw:
// - a text that is cut, leaves its box, its plate or the screen, overlaps another, or is hidden by a picture beside it;
// - a control that lies off the screen or under another, loses taps to a decoration, or still works in front of a
//   window's curtain;
// - a picture that is missing, or is one of these stand-ins;
// - whatever swallows a tap that the screen is waiting for.
std::vector<std::string> ReviewScreen(const std::set<std::string>& standIns);

}  // namespace Walks
