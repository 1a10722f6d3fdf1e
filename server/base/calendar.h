// The calendar of events. The sheets spell out one round of it, in the year 2001; what clients and server read is that
// round moved to where now lies in it. So every day has its event, with true dates, and none of them ever runs out.
// What outlasts an event, such as the chapter of its stories, is dated in the round before, in the year 2000.
#pragma once

#include "core/date_time.h"
#include "core/formats/bytes.h"
#include "server/base/round.gen.h"

namespace Server::Calendar {

DateTime FirstDay();  // of the round in the sheets, at 04:00

// When the round that holds now begins, if some round begins at this moment.
DateTime RoundAt(DateTime now, DateTime roundStart);

// The packed file of master data with every date of the calendar moved.
OrError<Bytes> Move(const Bytes& masterData, TimeSpan shift);

}  // namespace Server::Calendar
