/*
 * Finds the event whose dates include the time of the call, moves a player's saved data over to it
 * when the turn changes, and builds the event's part of the home reply. CurrentEvent joins the
 * sheet's rows with the dates of EventTable; RunningEvent and the RequireEvent overloads narrow
 * its answer for callers that need an event in play. BeginTurn compares that answer with the
 * EventTurn saved in the player's state and, on a change, clears what belonged to the former turn.
 * EventReply fills in what all kinds share and then calls the function that an EventKind has
 * registered for the type, if there is one.
 */
#include "server/events/events.h"

#include "data/events/event_tables.h"
#include "data/items/item_tables.h"
#include "data/master/rows.h"
#include "data/master/sheet.h"
#include "server/awakened/characters.h"
#include "server/base/calendar.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"
#include "server/training/runs.h"

namespace Server {

namespace {

// The names that EventsOfKind accepts. Its error message lists them in this order.
constexpr std::pair<std::string_view, EventType> names[] = {
    {"point", EventType::normnal},
    {"box", EventType::boxGacha},
    {"rally", EventType::StoryRallyEvent},
    {"vote", EventType::vote},
    {"caulis", EventType::CaulisEvent},
    {"bingo", EventType::bingo},
    {"duo", EventType::DevereruEvent},
    {"replay", EventType::replayEvent},
    {"caulis-replay", EventType::ReplayCaulisEvent},
    {"reprint", EventType::multipleReplayEvent},
};

// The rows carry no dates: CurrentEvent and FormerEvent fill those in on copies. The order of the
// rows matters, since CurrentEvent takes the first that fits.
struct EventTurns {
  static constexpr int sheet = 350;
  EventTurns() = default;
  explicit EventTurns(const Sheet& sheet) {
    for (const Row& row : sheet.EnabledRows())
      rows.push_back({.id = row[0],
                      .type = row[2],
                      .content = row[3],
                      .replays = row[4].Optional(),
                      .spots = row[5],
                      .drop = row[6].Optional(),
                      .pointsForDrop = row[7].Optional(),
                      .isLatest = true});
  }
  std::vector<EventTurn> rows;
};

Registry<EventType, EventKind::Describe> kinds("kind of event");

const Hook home(When::Home, [](Call& call) {
  if (CurrentEvent(call)) call.Reply("event", EventReply(call));
});

// On an event's first day the title wears its scene.
const Hook title(When::Title, [](Call& call) {
  // The scene shows for 24 hours from the start: an event that begins at 15:00 has it until 15:00
  // on the next day.
  const auto turn = CurrentEvent(call);
  if (turn && call.now < turn->start.AddDays(1))
    call.Reply("title_image", fmt::format("title_event_{}", int(turn->id)));
});

}  // namespace

// Goes by the item's type, not its id, so that a new event's currency needs no entry here.
// BeginTurn sets the counts of these items to 0.
bool IsOfOneTurn(const Call& call, ItemID item) {
  using enum ItemType;
  constexpr ItemType currencies[] = {event_point, vote, box_gacha, bingo, devereru_event_cost_item};
  return std::ranges::count(currencies, call.Master<ItemTable>().GetInfo(item).type) > 0;
}

// The event whose turn it was at a time before the current one's; none if it has left the sheets since.
static std::optional<EventTurn> FormerEvent(const Call& call, const EventTurn& current, DateTime time) {
  const Calendar::Turn then = Calendar::TurnAt(time, {int(current.id), current.start});
  const EventTable& dates = call.Master<EventTable>();
  const EventTurn* row = FindRow(call.Master<EventTurns>().rows, &EventTurn::id, EventId(then.event));
  if (!row) return {};
  EventTurn turn = *row;
  turn.start = then.start;
  // The table's dates can belong to another turn of the same event, so only their distance is
  // used. If they run from the 1st to the 9th and this turn began on the 21st, it ends on the
  // 29th.
  turn.end = then.start + (dates.GetEventEnd(turn.id) - dates.GetEventStart(turn.id));
  return turn;
}

// Between two events nothing changes, so the former turn's data stay until the first call within
// the next one. Repeated calls in one turn return early.
void BeginTurn(Call& call) {
  const auto turn = CurrentEvent(call);
  EventTurn& played = call.State<EventTurn>();
  if (!turn) return;
  // A record without the mark but with the same start is replaced whole, so the next line returns
  // and no items or bonuses are cleared.
  if (!played.isLatest && played.start == turn->start) played = *turn;  // its progress is this event's
  // Both are compared, since an event can return under the same id with a new start.
  if (played.id == turn->id && played.start == turn->start) return;
  // The same start with another id means that the event was exchanged within its turn. The hooks
  // run while `played` still holds the old one.
  if (played.start == turn->start) RunHooks(When::EventSwap, call);
  played.end = std::min(played.end, turn->start);  // `./play --event KIND` may have cut it short
  // Has to come before the exchange below, which overwrites the former turn.
  NoteUncollectedTraining(call, played);
  const EventTurn former = std::exchange(played, *turn);
  for (auto& [id, count] : call.State<Items>().counts)
    if (IsOfOneTurn(call, id)) count = 0;
  const std::optional<Run>& run = call.State<Training>().run;
  // Covers a run that ended by itself in a turn the player missed altogether. If the former event
  // closed on the 10th and this one began on the 30th, a run that ended on the 15th belongs to the
  // event of that day.
  if (run && former.id != EventId::none && run->autoEnd > former.closes && run->autoEnd < turn->start)
    if (const auto missed = FormerEvent(call, *turn, run->autoEnd)) NoteUncollectedTraining(call, *missed);
  for (Character& character : call.State<Characters>().owned)  // the calendar repeats events, whose ids stay the same
    if (character.get_time < turn->start) character.special_bonus = 0, character.effective_event_id = EventId::none;
  ForgetDisasters(call);
  NoteFormerStories(call);
}

// Goes ahead of the other hooks before home, so that they work on the new turn's state. Event
// items that they granted earlier would be set to 0 here.
static const Hook beforeHome(When::BeforeHome, BeginTurn, Hook::First);

EventKind::EventKind(EventType type, Describe describe) { kinds.Add(type, describe); }

std::set<EventId> EventsOfKind(Master& master, std::string_view kind) {
  const auto named = std::ranges::find(names, kind, &std::pair<std::string_view, EventType>::first);
  std::set<EventId> ids;
  for (const EventTurn& turn : master.Table<EventTurns>().rows)
    if (named != std::end(names) && turn.type == named->second) ids.insert(turn.id);
  // A known name without a row in the sheet also ends in the error below, so a caller never gets
  // an empty set.
  if (!ids.empty()) return ids;
  std::string known;
  for (const auto& [name, type] : names) known.append(" ").append(name);
  throw std::runtime_error(fmt::format("there is no event \"{}\"; there are{}", kind, known));
}

std::optional<EventTurn> CurrentEvent(const Call& call) {
  const EventTable& dates = call.Master<EventTable>();
  // Copies each row, because the dates are written into it and the table's own rows must stay as
  // they are.
  for (EventTurn turn : call.Master<EventTurns>().rows) {
    turn.start = dates.GetEventStart(turn.id);
    turn.end = dates.GetEventEnd(turn.id);
    turn.closes = dates.GetEventCompleteEnd(turn.id);
    // Both bounds are inclusive, and the upper one is `closes` rather than `end`.
    if (call.now < turn.start || call.now > turn.closes) continue;
    return turn;
  }
  return std::nullopt;
}

// Stricter than CurrentEvent: it can give none while an event is still shown at home.
std::optional<EventTurn> RunningEvent(const Call& call) {
  const auto turn = CurrentEvent(call);
  return turn && call.Master<EventTable>().IsEventDates(turn->id) ? turn : std::nullopt;
}

EventTurn RequireEvent(const Call& call) {
  const auto turn = RunningEvent(call);
  Require(turn.has_value(), "no event runs", EventIsOver);
  return *turn;
}

EventTurn RequireEvent(const Call& call, EventType type) {
  const EventTurn turn = RequireEvent(call);
  Require(turn.type == type, "the current event is of another kind", EventIsOver);
  return turn;
}

bool IsEventSpot(const Call& call, ResinId spot) {
  const auto turn = RunningEvent(call);
  return turn && std::ranges::count(turn->spots, spot) > 0;
}

// Needs a current event, as value() throws without one; the home hook checks for it first.
Json EventReply(Call& call) {
  const EventTurn turn = CurrentEvent(call).value();
  Json event = Json::Object({{"event_id", turn.id},
                             {"event_type", turn.type},
                             {"content_id", turn.content},
                             {"event_prepare_end_time", ToJson(turn.start.AddSeconds(-1))},
                             {"event_end_time", ToJson(turn.end)},
                             {"event_spots", ToJson(turn.spots)},
                             {"rewards", ToJson(StepsOf(call, turn))}});
  if (turn.replays != EventId::none) event.Set("replay_event_id", turn.replays);
  // Comes last, so that the kind's function gets the object with the shared members already set.
  if (const EventKind::Describe describe = kinds.Get(turn.type)) describe(call, event);
  return event;
}

}  // namespace Server
