// The event whose turn it is. The calendar (server/base/calendar.h) gives every kind of event a turn; a kind joins
// from a file of its own:
//
//   const EventKind bingo(EventType::bingo, [](Call& call, Json& event) { event.Set("bingo_stage_id", ...); });
//
// A kind without such a file is played as a plain point event. Sheet 350 lists the events, and 351 what their points
// earn.
#pragma once

#include "data/events/event_types.h"
#include "data/items/rewards.h"
#include "server/endpoint.h"

namespace Server {

struct EventTurn {
  static constexpr auto savedAs = "event_turn";  // a player's state: the turn in which they last took part
  EventId id{};
  EventType type{};           // normnal: a plain point event
  EventContentsId content{};  // the activity that brings event points
  EventId replays{};          // for a replay: the event that it repeats
  std::vector<ResinId> spots;
  ItemID drop{};          // the event's own currency, which players get along with points
  int pointsForDrop = 0;  // the points that bring one of it
  DateTime start, end;
  DateTime closes;        // the event stays listed until then, for example while votes are counted
  bool isLatest = false;  // unset by earlier builds, which kept the first of several events that began on one day
  MemberList<&EventTurn::id, &EventTurn::type, &EventTurn::content, &EventTurn::replays, &EventTurn::spots,
             &EventTurn::drop, &EventTurn::pointsForDrop, &EventTurn::start, &EventTurn::end, &EventTurn::closes,
             &EventTurn::isLatest>
      members;
};

// Registers a kind of event. Its function adds the members that only this kind has to the event's object in the home
// reply.
struct EventKind {
  using Describe = void (*)(Call& call, Json& event);
  EventKind(EventType type, Describe describe);
};

std::optional<EventTurn> CurrentEvent(const Call& call);   // the event that is listed; none while the calendar is off
std::optional<EventTurn> RunningEvent(const Call& call);   // the event that can be played now; none after its end
EventTurn RequireEvent(const Call& call);                  // the running event; refuses the call without one
EventTurn RequireEvent(const Call& call, EventType type);  // also refuses an event of another kind
bool IsEventSpot(const Call& call, ResinId spot);          // whether the running event takes place there
Json EventReply(Call& call);                               // the object "event" of the home reply
std::set<EventId> EventsOfKind(Master& master, std::string_view kind);  // such as "bingo"; throws for an unknown kind

// Clears the progress that a feature keeps with RenewProgress, which registers this hook.
template <class T>
const Hook forgetsProgress(When::EventSwap, [](Call& call) { call.State<T>() = {}; });

// A feature's progress in the current event: a state with a member `DateTime turn`. It begins anew with each turn.
template <class T>
T ProgressIn(const Call& call, const EventTurn& turn) {
  const T& progress = call.State<T>();
  return progress.turn == turn.start ? progress : T{.turn = turn.start};
}
template <class T>
T& RenewProgress(Call& call, const EventTurn& turn) {  // brings the progress up to date, to be changed
  static_cast<void>(forgetsProgress<T>);
  T& progress = call.State<T>();
  if (progress.turn != turn.start) progress = {.turn = turn.start};
  return progress;
}

void BeginTurn(Call& call);  // clears the remains of the last turn; does nothing while that goes on
bool IsOfOneTurn(const Call& call, ItemID item);  // whether the item loses its worth when the turn ends

// ---- points (points.cpp)

struct EventPoints {
  int before = 0, after = 0;
  std::vector<RewardInfo> drops{};    // the event's currency that came with the points
  std::vector<RewardInfo> rewards{};  // of the steps that they reached
};
// Adds points from any source but training runs, for which EarnInRun does it. Also grants the event's currency,
// pays each newly reached threshold, and unlocks its story. Does nothing while no event runs. Replies "items",
// "received_items" and "story".
EventPoints AddEventPoints(Call& call, int points);
int PointsForDisaster(int rank);  // rank: 1 to 4
struct Character;
struct Run;
struct Team;
// In per cent: what the team's cards add to the event's points. An event pass counts if the player had it at this time.
int BonusOf(const Call& call, const EventTurn& turn, const Team& team, DateTime when);
int BonusOf(const Call& call, const Character& character);  // in per cent: what its parameters gain in battles
void RenewBonus(const Call& call, Character& character);    // updates special_bonus, if the event has one for it
// Renews and replies the bonuses of all characters. Call it after a change of the event pass or the chosen reprint.
void ReplyBonuses(Call& call);
// Grants what a training run brings for the event of its spot, and for the collection, and returns it to be shown.
// Automatic training counts for the event that was running at its end, however late the player collects it.
std::vector<RewardInfo> EarnInRun(Call& call, const Run& run, int parts);
// Notes in an automatic run that has yet to be collected what it earned for the event that has `ended`. If the player
// has taken part in it, call it before its points are cleared.
void NoteUncollectedTraining(Call& call, const EventTurn& ended);

struct EventStep {  // the rewards of a threshold
  int event_pt = 0;
  RewardGroupId reward_group_id{};
  int event_scenario_id = 0, caulis_scenario_id = 0;
  MemberList<&EventStep::event_pt, &EventStep::reward_group_id, &EventStep::event_scenario_id,
             &EventStep::caulis_scenario_id>
      members;
};
std::vector<EventStep> StepsOf(const Call& call, const EventTurn& turn);
int PointsIn(const Call& call, const EventTurn& turn);  // the points that the player holds
// Pays the thresholds that were reached, but not paid yet, and returns their rewards.
std::vector<RewardInfo> PayReachedSteps(Call& call, const EventTurn& turn);
void ClearEventPoints(Call& call);  // for a reprint, which begins another event within its turn

}  // namespace Server
