// The calendar of events. The sheets spell out one round of it, in the year 2001; what clients and server read is that
// round moved to where now lies in it. So every day has its event, with true dates, and none of them ever runs out.
// What outlasts an event, such as the chapter of its stories, is dated in the round before, in the year 2000.
#pragma once

#include "core/date_time.h"
#include "core/formats/bytes.h"
#include "core/member_list.h"
#include "server/base/round.gen.h"

namespace Server::Calendar {

DateTime FirstDay();  // the first day of the round in the sheets, at 04:00

struct Turn {
  int event = 0;
  DateTime start;
  bool operator==(const Turn&) const = default;
  MemberList<&Turn::event, &Turn::start> members;
};

// Whose turn it is now, counted from any other turn. An event that ran in a former version keeps its dates, wherever
// the list has it now; if it is gone, the next one begins today.
Turn TurnAt(DateTime now, Turn known);
DateTime RoundOf(const Turn& turn);  // the start of the round in which the event has this turn

// The packed file of master data with every date of the calendar moved.
OrError<Bytes> Move(const Bytes& masterData, TimeSpan shift);

}  // namespace Server::Calendar
