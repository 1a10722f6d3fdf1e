// When the event is on, what Home learns of it, and its end.
#include "core/contains.h"
#include "data/caulis/caulis_rules.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/mission/mission_character_table.h"
#include "server/awakened/characters.h"
#include "server/caulis/caulis.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"
#include "util/not_yet.h"

namespace Server {

EventId RunningCaulis(const Call& call) {
  for (const auto& [id, event] : call.Master<EventTable>().GetList())
    if (call.Master<CaulisEventDataTable>().IsCaulisEventId(id) && event.event_start <= call.now &&
        call.now <= event.event_end)
      return id;
  return EventId::none;
}

const CaulisEventDataInfo& CaulisEventData(const Call& call) {
  const EventId event = RunningCaulis(call);
  Require(event != EventId::none, "the event is not on", EventIsOver);
  return call.Master<CaulisEventDataTable>().GetInfo(event);
}

// The event whose stories and talks it tells: the only one that has any.
EventId CaulisStories(const Call& call) {
  for (const auto& [id, event] : call.Master<EventTable>().GetList())
    if (!call.Master<CaulisMiniTalkTable>().GetInfoList(id).empty()) return id;
  return RunningCaulis(call);
}

static void BeginTurn(Caulis& caulis, EventId event, DateTime end, int contactPoints) {
  caulis.event = event;
  caulis.turnEnd = end;
  if (caulis.sympathy == 0 && caulis.clears.empty()) caulis.beast.interaction_point = contactPoints;
}

Caulis& CaulisNow(const Call& call) {
  const EventId event = CaulisEventData(call).event_id;
  const auto& constants = call.Master<CaulisGlobalTable>();
  Caulis& caulis = call.State<Caulis>();
  if (caulis.event != event)
    BeginTurn(caulis, event, call.Master<EventTable>().GetEventEnd(event), constants.GetNaturalRecoveryMax());
  Recover(caulis.beast, call.now, constants);
  return caulis;
}

// ---- parties

bool HasEventCharacter(const Call& call, const std::vector<int>& rows) {
  return std::ranges::any_of(rows, [&](int row) {
    const Character* member = call.State<Characters>().Find(row);
    return member &&
           call.Master<MissionCharacterTable>(member->mission_char_id).chara_id == CaulisEventData(call).character_id;
  });
}

bool IsInCaulisParty(const Call& call, int row) {
  const Caulis& caulis = call.State<Caulis>();
  return Contains(caulis.party, row) ||
         std::ranges::any_of(caulis.explorers, [row](const auto& slot) { return Contains(slot.second, row); });
}

bool IsInCaulisRun(const Call& call, int row) {
  const auto& run = call.State<Caulis>().run;
  return run && Contains(run->party, row);
}

// ---- the end

// Keys are worth nothing once their event is over.
static void ExchangeKeys(Call& call, ItemID key) {
  int& held = call.State<Items>().counts[key];
  const int money = held * call.Master<ItemTable>(key).trade_en;
  if (money <= 0) return;
  const Json exchange = Json::Object(
      {{"before_item_id", key}, {"before_item_count", held}, {"after_item_id", en}, {"after_item_count", money}});
  call.Notify("user/exchange_item_info", Json::ItemList{exchange});
  held = 0;
  call.Grant(en, money);
}

static void OpenEpilogue(Call& call, const CaulisEventDataInfo& event) {
  if (!call.State<Stories>().unlocked[StoryType::Caulis].contains(event.prologue_id)) return;
  std::vector<int> opened;
  for (const int id : event.epilogue_ids)
    if (UnlockStory(call, StoryType::Caulis, id)) opened.push_back(id);
  if (!opened.empty()) call.Notify("user/caulis_epilogue_ids", opened);
}

void EndCaulisTurn(Call& call) {
  Caulis& caulis = call.State<Caulis>();
  const CaulisEventDataInfo& event = call.Master<CaulisEventDataTable>().GetInfo(caulis.event);
  if (!caulis.explorations.empty()) NotYet("paying explorations that were not collected");
  ExchangeKeys(call, ItemID(event.caulis_key_id));
  OpenEpilogue(call, event);
  call.State<Items>().counts[call.Master<EventDataTable>().GetEventPointItemID(caulis.event)] = 0;

  const Caulis fresh;
  caulis.event = fresh.event;
  caulis.turnEnd = fresh.turnEnd;
  caulis.party = fresh.party;
  caulis.run = fresh.run;
  caulis.explorers = fresh.explorers;
  caulis.explorations = fresh.explorations;
  caulis.limitedDrops = fresh.limitedDrops;
  caulis.paidSteps = fresh.paidSteps;
  caulis.tasks = fresh.tasks;
}

namespace {

const Hook end(When::BeforeHome, [](Call& call) {
  const Caulis& caulis = call.State<Caulis>();
  if (caulis.event != EventId::none && call.now > caulis.turnEnd) EndCaulisTurn(call);
});

const Hook newDay(When::NewDay, [](Call& call) {
  Caulis& caulis = call.State<Caulis>();
  caulis.clearsToday.clear();
  caulis.exploredToday.clear();
  caulis.dailyTasks.clear();
});

// ---- Home

Json ExplorersReply(const Caulis& caulis) {
  Json parties = Json::ItemList();
  for (const auto& [slot, rows] : caulis.explorers)
    parties.Add(Json::Object({{"slot_id", slot}, {"party_chars", rows}}));
  return parties;
}

Json ExplorationsReply(const Caulis& caulis) {
  Json explorations = Json::ItemList();
  for (const CaulisExploration& exploration : caulis.explorations)
    explorations.Add(ToJson(exploration).Set("mp_boost_flag", int(exploration.mp_boost_flag)));
  return explorations;
}

const Hook home(When::Home, [](Call& call) {
  if (RunningCaulis(call) == EventId::none) return;
  const Caulis& caulis = CaulisNow(call);
  const auto& dates = call.Master<EventTable>();
  call.ReplyDefault("event/event_id", caulis.event);
  call.ReplyDefault("event/event_type", call.Master<EventDataTable>().GetEventType(caulis.event));
  call.ReplyDefault("event/replay_event_id", CaulisStories(call));
  call.ReplyDefault("event/event_prepare_end_time", ToJson(dates.GetEventStart(caulis.event)));
  call.ReplyDefault("event/event_end_time", ToJson(caulis.turnEnd));
  call.Reply("event/caulis_dungeon_party", ToJson(caulis.party));
  call.Reply("event/caulis_explore_party", ExplorersReply(caulis));
  call.Reply("event/caulis_explore_slot_finish_time", ExplorationsReply(caulis));
});

}  // namespace

}  // namespace Server
