// All that the client's store says of the player, for comparing two moments.
#pragma once

#include <set>

namespace Walks {

using RecordLines = std::multiset<std::string>;

RecordLines TellRecords();  // a line for each value, and for each entry of a list

// The lines that only one of the moments has, "-" before those of the former.
std::string DifferencesOf(const RecordLines& before, const RecordLines& after);

}  // namespace Walks
