/*
 * Finds where game days, weeks and months begin, and does the work on a call's body, reply and
 * seen notices that needs no player state. Weeks and months are counted from DayOf, so the hours
 * before 04:00 on a Monday still belong to the week before. The reply helpers all work by path on
 * the same reply, so their order matters.
 */
#include "server/base/call.h"

#include "data/game_day.h"

namespace Server {

DateTime DayOf(DateTime time) { return GameData::StartOfDay(time); }

DateTime WeekOf(DateTime time) {
  const DateTime day = DayOf(time);
  // Sunday is day 0 and goes back 6 days; Monday is 1 and goes back none.
  return day.AddDays(-((day.DayOfWeek() + 6) % 7));
}

DateTime MonthOf(DateTime time) {
  const DateTime day = DayOf(time);
  return day.AddDays(1 - day.Day());
}

bool Call::HasSeen(std::string_view name) const {
  return std::ranges::any_of(seen, [name](std::string_view part) {
    // The slash keeps "KEY/story" from also covering "KEY/storyline".
    return name.starts_with(part) && (name.size() == part.size() || name[part.size()] == '/');
  });
}

int Call::Count(std::string_view name, int most) const {
  const int count = body.Int(name);
  Require(count >= 1 && count <= most, fmt::format("{} is {}, not 1 to {}", name, count, most), WrongInput);
  return count;
}

void Call::RefuseId(std::string_view table, int id) {
  // Cuts off the namespace. Without a colon, rfind gives npos, and adding 1 makes it 0, which
  // keeps the whole name.
  throw Refusal{fmt::format("{} has no row {} on this day", table.substr(table.rfind(':') + 1), id)};
}

void Call::ReplyAdd(std::string_view path, Json item) {
  const Json* known = FindAt(reply, path);
  Json list = known ? *known : Json();
  Reply(path, nullptr);  // leaves list the only owner, which then grows without a copy
  Reply(path, std::move(list.Add(std::move(item))));
}

void Call::ReplyDefault(std::string_view path, Json value) {
  if (!FindAt(reply, path)) Reply(path, std::move(value));
}

void Call::MoveReply(std::string_view from, std::string_view to) {
  Json value = Take(reply, from);
  // If nothing was at `from`, the client still finds an empty object at `to`.
  Reply(to, value.IsNull() ? Json::Object() : std::move(value));
}

}  // namespace Server
