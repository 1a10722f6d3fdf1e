// Written by content/generate/events.py.
#pragma once

#include <iterator>

namespace Server::Calendar {

// Lists the events of a round: ten turns of 4 days make 40 days.
constexpr int events[] = {106, 107, 108, 109, 110, 111, 112, 113, 114, 115};
constexpr int daysOfATurn = 4, daysOfARound = daysOfATurn * int(std::size(events));

}  // namespace Server::Calendar
