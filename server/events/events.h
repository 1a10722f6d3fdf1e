// The event whose turn it is. The calendar (server/base/calendar.h) gives every kind of event a turn; a kind joins
// from a file of its own:
//
//   const EventKind bingo(EventType::bingo, [](Call& call, Json& event) { event.Set("bingo_stage_id", ...); });
//
// Until then its turn is played as a plain point event. Sheet 350 lists the turns, and 351 what their points earn.
#pragma once

#include "data/events/event_info.h"
#include "data/items/rewards.h"
#include "server/base/call.h"

namespace Server {

struct EventTurn {
  static constexpr auto savedAs = "event_turn";  // of a player: the one that they have last taken part in
  EventId id{};
  EventType type{};  // normnal for a kind that isn't built yet
  EventContentsId content{};
  EventId replays{};  // of a replay: the former event
  std::vector<ResinId> spots;
  ItemID drop{};          // the kind's own currency, which comes with the points,
  int pointsForDrop = 0;  // one for so many
  DateTime start, end;
  DateTime closes;  // until then it stays listed, so that a vote can be counted
  MemberList<&EventTurn::id, &EventTurn::type, &EventTurn::content, &EventTurn::replays, &EventTurn::spots,
             &EventTurn::drop, &EventTurn::pointsForDrop, &EventTurn::start, &EventTurn::end, &EventTurn::closes>
      members;
};

// Members of the event's object in the home reply that only this kind has.
struct EventKind {
  using Describe = void (*)(Call& call, Json& event);
  EventKind(EventType type, Describe describe);
};

std::optional<EventTurn> CurrentEvent(const Call& call);   // the listed one; none while the calendar is off
std::optional<EventTurn> RunningEvent(const Call& call);   // until its end: no other can be played, or helps
EventTurn RequireEvent(const Call& call);                  // refuses when it is over, or there is none,
EventTurn RequireEvent(const Call& call, EventType type);  // or one of another kind
bool IsEventSpot(const Call& call, ResinId spot);          // of the running event
Json EventReply(Call& call);                               // the object "event" of the home reply
std::set<EventId> EventsOfKind(Master& master, std::string_view kind);  // such as "bingo"; throws without any

// A feature's progress in the current event: a state with a member `DateTime turn`. It begins anew with each turn.
template <class T>
T& ProgressIn(const Call& call, const EventTurn& turn) {
  T& progress = call.State<T>();
  if (progress.turn != turn.start) progress = {.turn = turn.start};
  return progress;
}

void BeginTurn(Call& call);                       // clears what the last one has left; nothing while it goes on
bool IsOfOneTurn(const Call& call, ItemID item);  // what was earned in one turn is worth nothing in the next

// ---- points (points.cpp)

struct EventPoints {
  int before = 0, after = 0;
  std::vector<RewardInfo> drops{};  // the kind's currency that came with them
};
// For points from anything but runs, which earn theirs by EarnInRun. It also grants the kind's currency, pays each
// threshold that is reached, once, and unlocks its story. Nothing happens while no event runs. The reply has "items",
// "received_items" and "story".
EventPoints AddEventPoints(Call& call, int points);
int PointsForDisaster(int rank);  // 1 to 4
struct Character;
struct Run;
struct Team;
// In per cent: what its cards add to points. The event's pass counts when it ran at this moment.
int BonusOf(const Call& call, const EventTurn& turn, const Team& team, DateTime when);
int BonusOf(const Call& call, const Character& character);  // in per cent: what its parameters gain in a battle
void RenewBonus(const Call& call, Character& character);    // its record's; a tower's stays
void ReplyBonuses(Call& call);                              // after a change of the event pass or the chosen reprint
// What a run brings for the event of its spot, and for the collection. Granted, and returned to be shown. Automatic
// training counts for the event that was running at its end, however late the player collects it.
std::vector<RewardInfo> EarnInRun(Call& call, const Run& run, int parts);
void NoteUncollectedTraining(const Call& call, const EventTurn& ended);  // while its points are still there

struct EventStep {  // what a threshold earns
  int event_pt = 0;
  RewardGroupId reward_group_id{};
  int event_scenario_id = 0, caulis_scenario_id = 0;
  MemberList<&EventStep::event_pt, &EventStep::reward_group_id, &EventStep::event_scenario_id,
             &EventStep::caulis_scenario_id>
      members;
};
std::vector<EventStep> StepsOf(const Call& call, const EventTurn& turn);
int PointsIn(const Call& call, const EventTurn& turn);  // that the player holds
void PayReachedSteps(Call& call, const EventTurn& turn);
void ClearEventPoints(Call& call);  // a reprint begins another event within its turn

}  // namespace Server
