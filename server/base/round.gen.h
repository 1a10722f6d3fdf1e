// Written by content/generate/events.py.
#pragma once

namespace Server::Calendar {

constexpr int daysOfATurn = 4, daysOfARound = 40;

}  // namespace Server::Calendar
