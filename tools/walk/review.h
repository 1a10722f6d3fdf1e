// What a reviewer would object to in a picture of the screen.
#pragma once

#include <set>

namespace Walks {

// One sentence for each text that is cut or leaves its box, each control that lies off the screen or under another,
// and each picture that is missing or one of these stand-ins.
std::vector<std::string> ReviewScreen(const std::set<std::string>& standIns);

}  // namespace Walks
