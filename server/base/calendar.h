// The calendar of events, which repeats in rounds. The sheets define one round, with dates in the year 2001. Clients
// and server read these dates shifted to the current round, so every day has an event and the events never run out.
// Things that outlast an event, such as the chapter of its stories, have dates in the round before, in the year 2000.
#pragma once

#include <map>
#include <set>

#include "core/date_time.h"
#include "core/formats/bytes.h"
#include "core/member_list.h"
#include "server/base/round.gen.h"

namespace Server::Calendar {

DateTime FirstDay();  // the first day of the round in the sheets, at 04:00

struct Turn {     // the days that an event has in the calendar
  int event = 0;  // its EventId
  DateTime start;
  bool operator==(const Turn&) const = default;
  MemberList<&Turn::event, &Turn::start> members;
};

// Returns the turn that is on now, counted onwards from a `known` one. When an update moves the running event in the
// list of events, the event keeps its dates; if the update removes it, the next event begins today.
Turn TurnAt(DateTime now, Turn known);
// The same for what versions before 2027 kept: the start of a round of theirs, which had the events 106 to 115.
Turn TurnOfFormerRound(DateTime now, DateTime round);
DateTime RoundOf(const Turn& turn);  // the start of the round in which the event has this turn

// For each event that an update has brought and that has yet to have its first turn: the time from its place in the
// round before until then. `former`: the others.
using Delays = std::map<int, TimeSpan>;
Delays DelaysOfNewEvents(const Turn& current, const std::set<int>& former);

// Returns the packed master data with all dates of the calendar shifted, and those of new events' chapters also
// delayed.
OrError<Bytes> Move(const Bytes& masterData, TimeSpan shift, const Delays& delays = {});

}  // namespace Server::Calendar
