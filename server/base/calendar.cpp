/*
 * Works out which event is on at a given time, and rewrites the dates in packed master data to
 * suit. RoundOf steps back from a known turn to the start of its round, and TurnAt counts forward
 * from there, wrapping at the end of the list of events. Move unpacks the data, shifts its cells
 * one by one and packs it again, with extra time for the chapters of new events. No state is kept
 * here, so callers hand in the known turn, the shift and the delays.
 */
#include "server/base/calendar.h"

#include "core/formats/compression.h"
#include "core/formats/master_data.h"
#include "core/text.h"
#include "core/value_at.h"
#include "server/base/call.h"

namespace Server::Calendar {

DateTime FirstDay() { return {2001, 1, 1, 4}; }

// Takes the first event in the list with a higher number, or else the first of all. With the
// events 106, 108 and 110, a missing 107 gives 108 and a missing 111 gives 106.
static int EventAfter(int missing) {
  const auto next = std::ranges::find_if(events, [&](int event) { return event > missing; });
  return next != std::end(events) ? *next : events[0];
}

// The event must be in the list. One at index 2 began two turns after its round did.
DateTime RoundOf(const Turn& turn) {
  const auto place = std::ranges::find(events, turn.event) - std::begin(events);
  return turn.start.AddDays(-daysOfATurn * int(place));
}

Turn TurnAt(DateTime now, Turn known) {
  if (std::ranges::count(events, known.event) == 0) known = {EventAfter(known.event), DayOf(now)};
  constexpr int64_t turn = daysOfATurn * 86400 * TimeSpan::ticksPerSecond, round = turn * std::ssize(events);
  // In C++ the remainder of a negative number is negative. Adding a round and taking the remainder
  // again brings it into range: one tick before the round becomes the last tick of a round.
  const int64_t inRound = ((now - RoundOf(known)).Ticks() % round + round) % round;
  // Two and a half turns into the round gives events[2], which began half a turn ago.
  return {events[inRound / turn], now - TimeSpan(inRound % turn)};
}

// Those turns lasted 4 days each. After 45 days, 11 have passed, so the event is 106 + 11 % 10 =
// 107 and began on day 44. A time before the round counts as its start.
Turn TurnOfFormerRound(DateTime now, DateTime round) {
  const int turns = std::max((now - round).Days() / 4, 0);
  return {106 + turns % 10, round.AddDays(4 * turns)};
}

// Cells with other years, and text that doesn't parse as a date, come back unchanged.
static std::string MoveCell(std::string_view cell, TimeSpan shift) {
  if (cell.starts_with("2000/") || cell.starts_with("2001/"))
    if (const auto date = DateTime::Parse(cell)) return (*date + shift).ToText("yyyy/M/d H:mm:ss");
  return std::string(cell);
}

Delays DelaysOfNewEvents(const Turn& current, const std::set<int>& former) {
  const TimeSpan round = TimeSpan::FromDays(daysOfARound);
  Delays delays;
  // Events listed before the current one have had their place in this round, so they wait a round
  // longer. With A, B, C and D in the list and C running, A and B get two rounds, C and D one.
  bool hasPassed = current.event != events[0];
  for (const int event : events) {
    if (event == current.event) hasPassed = false;
    if (!former.contains(event)) delays[event] = hasPassed ? round + round : round;
  }
  return delays;
}

// Rows of other sheets, and rows too short to name an event, get no delay.
static TimeSpan DelayOf(const Delays& delays, size_t sheet, const Z8MasterData::Row& row) {
  constexpr size_t chapters = 23, eventColumn = 3;
  if (sheet != chapters || row.size() <= eventColumn) return {};
  return ValueAt(delays, Strings::ToInt(row[eventColumn]).value_or(0));
}

OrError<Bytes> Move(const Bytes& masterData, TimeSpan shift, const Delays& delays) {
  OrError<Bytes> unpacked = Deflate::Unpack(masterData);
  if (!unpacked) return unpacked;
  const auto data = Z8MasterData::GetRootAsMasterData(std::move(*unpacked));
  if (!data) return std::unexpected(data.error());
  std::vector<Z8MasterData::Sheet> sheets(data->MasterLength());
  for (size_t i = 0; i < sheets.size(); ++i) {
    const auto rows = data->Master(i);
    // A sheet or row that can't be read stays as an empty one, which keeps the indexes of those
    // after it.
    sheets[i].resize(rows ? rows->DataLength() : 0);
    for (size_t r = 0; r < sheets[i].size(); ++r) {
      const auto row = rows->Data(r);
      Z8MasterData::Row& cells = sheets[i][r];
      for (size_t c = 0; row && c < row->RowsLength(); ++c) cells.emplace_back(row->Rows(c).value_or(""));
      const TimeSpan delay = DelayOf(delays, i, cells);
      for (std::string& cell : cells) cell = MoveCell(cell, shift + delay);
    }
  }
  return Deflate::Pack(Z8MasterData::Build(sheets));
}

}  // namespace Server::Calendar
