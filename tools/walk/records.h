// The player's data in the client's store as text, to compare two moments.
#pragma once

#include <set>

namespace Walks {

using RecordLines = std::multiset<std::string>;

RecordLines TellRecords();  // a line for each value, and for each entry of a list

// Returns the lines that only one of the moments has, marked "-" for `before` and "+" for `after`.
std::string DifferencesOf(const RecordLines& before, const RecordLines& after);

}  // namespace Walks
