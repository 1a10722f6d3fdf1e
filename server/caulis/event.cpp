// When the event is on, what Home learns of it, and its end.
#include "cards/training/model/card_rules.h"
#include "core/contains.h"
#include "data/caulis/caulis_rules.h"
#include "data/events/event_bonuses.h"
#include "data/items/reward_sums.h"
#include "data/mission/mission_character_table.h"
#include "server/awakened/characters.h"
#include "server/boot/missed_results.h"
#include "server/caulis/caulis.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"
#include "server/training/runs.h"

namespace Server {

// The header declares this instantiation extern, so it has to be defined in one source file, or
// the program won't link.
template const SavedState savedState<Caulis>;

// The base of the checks below: an original event and its replay both count, and any other running
// event gives nothing.
static std::optional<EventTurn> Turn(const Call& call) {
  const auto turn = RunningEvent(call);
  const bool isCaulis = turn && (turn->type == EventType::CaulisEvent || turn->type == EventType::ReplayCaulisEvent);
  return isCaulis ? turn : std::nullopt;
}

// In a replay this is the replay's own id; CaulisStories gives the id of the event that it
// replays.
EventId RunningCaulis(const Call& call) {
  const auto turn = Turn(call);
  return turn ? turn->id : EventId::none;
}

const CaulisEventDataInfo& CaulisEventData(const Call& call) {
  const EventId event = RunningCaulis(call);
  // Refusing here keeps the table from being asked for the event "none". Callers that must work
  // without an event check RunningCaulis first.
  Require(event != EventId::none, "the event is not on", EventIsOver);
  return call.Master<CaulisEventDataTable>().GetInfo(event);
}

EventId CaulisStories(const Call& call) {
  const auto turn = Turn(call);
  return turn && turn->replays != EventId::none ? turn->replays : RunningCaulis(call);
}

Caulis& RenewCaulis(Call& call) {
  const EventId event = CaulisEventData(call).event_id;
  const auto& constants = call.Master<CaulisGlobalTable>();
  Caulis& caulis = call.State<Caulis>();
  // Only notes the new event and its end. The state of a former turn is cleared by EndCaulisTurn,
  // which runs before Home.
  if (caulis.event != event) {
    caulis.event = event;
    caulis.turnEnd = Turn(call)->end;
  }
  // The exchange sets the flag and returns its old value, so the points are filled at the first
  // meeting only and later calls leave them to Recover.
  if (!std::exchange(caulis.hasMetBeast, true)) caulis.beast.interaction_point = constants.GetNaturalRecoveryMax();
  Recover(caulis.beast, call.now, constants);
  return caulis;
}

// ---- parties

bool HasEventCharacter(const Call& call, const std::vector<int>& rows) {
  // Rows without a character are passed over. Once a row has one, the event must be on, or
  // CaulisEventData refuses the call.
  return std::ranges::any_of(rows, [&](int row) {
    const Character* member = call.State<Characters>().Find(row);
    return member &&
           call.Master<MissionCharacterTable>(member->mission_char_id).chara_id == CaulisEventData(call).character_id;
  });
}

// Null once the event is over: then its parties hold nobody, though they stay until the next Home.
static const Caulis* RunningState(const Call& call) {
  return RunningCaulis(call) == EventId::none ? nullptr : &call.State<Caulis>();
}

// Looks through the ordeal party and the explorers of every slot, whether or not they are under
// way. Empty places hold -1, so ask only for real rows.
bool IsInCaulisParty(const Call& call, int row) {
  const Caulis* caulis = RunningState(call);
  return caulis && (Contains(caulis->party, row) || std::ranges::any_of(caulis->explorers, [row](const auto& slot) {
                      return Contains(slot.second, row);
                    }));
}

// Looks at the party that the open run began with, not at the one now set up, which may differ.
bool IsInCaulisRun(const Call& call, int row) {
  const CaulisRun* run = RunningState(call) ? OpenRun(call) : nullptr;
  return run && Contains(run->party, row);
}

float CaulisBonusOf(const Call& call, const Team& team) {
  const EventId event = RunningCaulis(call);
  if (event == EventId::none) return 0;
  const auto& constants = call.Master<CaulisGlobalTable>();
  std::vector<party::EventBonus> bonuses;
  for (const Card& card : team.All()) {
    // The value id depends on card and event; the percentage then depends on the limit breaks.
    const int valueId =
        call.Master<CaulisEventEffective>().GetCardEffectValueId(int(card.card_id), EventEffectiveType::card, event);
    const auto percent = [&](int breaks) { return call.Master<CaulisEventEffectValue>().GetPercent(valueId, breaks); };
    // A lent card has no row among the player's own cards. It counts as if it had no limit breaks
    // and has a limit of its own: 30 percent under a limit of 20 gives 20. The limit for the whole
    // team is applied at the end.
    const bool isFriends = card.row_id == noRow;
    bonuses.push_back({.value = isFriends ? std::min(percent(0), float(constants.GetCaulisFriendTokkouLimit()))
                                          : percent(card.limit_break_count)});
  }
  return party::CappedTotal(bonuses, float(constants.GetCaulisTokkouLimit()));
}

// ---- the end

// Keys are worth nothing once their event is over.
static void ExchangeKey(Call& call, ItemID key, int& held) {
  // 12 keys at 50 each bring 600. If the key has no price, nothing is changed or told.
  const int money = held * call.Master<ItemTable>(key).trade_en;
  if (money <= 0) return;
  // Built while held still has the old count, which is cleared below.
  const Json exchange = Json::Object(
      {{"before_item_id", key}, {"before_item_count", held}, {"after_item_id", en}, {"after_item_count", money}});
  call.Notify("user/exchange_item_info", Json::ItemList{exchange});
  held = 0;
  call.Grant(en, money);
}

// Exchanges all keys but those of the running event, also when a present has brought them since. When the event has
// returned meanwhile, the keys of its former turn go, too.
static void ExchangeOldKeys(Call& call, bool hasEnded) {
  // After an ended turn no key is spared, not even that of an event which is running again.
  // Otherwise the running event's key is kept.
  const EventId event = hasEnded ? EventId::none : RunningCaulis(call);
  const ItemID current = event == EventId::none ? ItemID::none : ItemID(CaulisEventData(call).caulis_key_id);
  // The counts are taken by reference, so ExchangeKey clears the saved ones.
  for (auto& [id, held] : call.State<Items>().counts)
    if (held > 0 && id != current && call.Master<ItemTable>().GetInfo(id).type == ItemType::caulis_key)
      ExchangeKey(call, id, held);
}

static void OpenEpilogue(Call& call, const CaulisEventDataInfo& event) {
  // The epilogue opens only for players who have unlocked the prologue.
  if (!call.State<Stories>().unlocked[StoryType::Caulis].contains(event.prologue_id)) return;
  std::vector<int> opened;
  // Stories for which UnlockStory returns false stay out of the notice.
  for (const int id : event.epilogue_ids)
    if (UnlockStory(call, StoryType::Caulis, id)) opened.push_back(id);
  if (!opened.empty()) call.Notify("user/caulis_epilogue_ids", opened);
}

// Adds the rewards of an ordeal that was won just before the event's end, if the player has missed its result.
static void TellOfLateOrdeal(Call& call, Json& rewards) {
  if (!call.State<Caulis>().finished) return;
  const auto result = ForgetResult(call, dungeonReport);
  if (!result) return;
  Json treasures = Json::ItemList();
  // The result keeps its treasures in three lists. They are joined first, so that the same reward
  // from two lists becomes one sum.
  for (const char* kind : {"normal_items", "rare_items", "special_items"})
    for (const Json& reward : (*result)[kind].Items()) treasures.Add(reward);
  rewards.Add(LateRewards(0, ToJson(SumsOfEachKind(FromJson<std::vector<RewardInfo>>(treasures)))));
}

void EndCaulisTurn(Call& call) {
  Caulis& caulis = call.State<Caulis>();
  const CaulisEventDataInfo& event = call.Master<CaulisEventDataTable>().GetInfo(caulis.event);
  // Explorations and the late ordeal are settled before the reset below, which clears the event
  // and the finished run that they depend on.
  Json rewards = PayExplorations(call, event);
  TellOfLateOrdeal(call, rewards);
  if (!rewards.Items().empty()) call.Notify("user/caulis_explore_reward", rewards);
  OpenEpilogue(call, event);

  // Supplies the default values. Only the fields named here are reset, so a new field that belongs
  // to the turn must be added by hand; sympathy, clears and high scores stay.
  const Caulis fresh;
  caulis.event = fresh.event;
  caulis.turnEnd = fresh.turnEnd;
  caulis.party = fresh.party;
  caulis.run = caulis.finished = fresh.run;
  caulis.explorers = fresh.explorers;
  caulis.collected = fresh.collected;
  caulis.limitedDrops = fresh.limitedDrops;
  caulis.tasks = fresh.tasks;
}

namespace {

const Hook end(When::BeforeHome, [](Call& call) {
  const Caulis& caulis = call.State<Caulis>();
  // Two signs of the end: the time catches an event that has returned under the same id, and the
  // id catches one that has stopped or been followed by another before its noted end.
  const bool isOver = call.now > caulis.turnEnd || caulis.event != RunningCaulis(call);
  // Without a noted event there is no turn to end, whatever the time says. The result is kept in a
  // variable because EndCaulisTurn sets the event to none, and the key exchange still needs it.
  const bool hasEnded = caulis.event != EventId::none && isOver;
  if (hasEnded) EndCaulisTurn(call);
  ExchangeOldKeys(call, hasEnded);
});

const Hook newDay(When::NewDay, [](Call& call) {
  Caulis& caulis = call.State<Caulis>();
  caulis.clearsToday.clear();
  // A run may last past midnight; it goes on but is marked, so that it doesn't count for the new
  // day.
  if (caulis.run) caulis.run->isOfFormerDay = true;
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

Json ExplorationsReply(const Call& call) {
  Json explorations = Json::ItemList();
  for (const CaulisExploration& exploration : OpenExplorations(call)) {
    // Overwrites the boolean from ToJson with 0 or 1, as Home's clients need it.
    Json reply = ToJson(exploration).Set("mp_boost_flag", int(exploration.mp_boost_flag));
    // The promised haul is left out of Home's reply.
    Take(reply, "haul");
    explorations.Add(std::move(reply));
  }
  return explorations;
}

void Describe(Call& call, Json& event) {
  const Caulis& caulis = call.State<Caulis>();
  event.Set("caulis_dungeon_party", ToJson(caulis.party));
  // Also true when the run is over but the player has missed its result, since OpenRun returns
  // that one, too.
  event.Set("caulis_dungeon_start_flag", OpenRun(call) != nullptr);
  event.Set("caulis_explore_party", ExplorersReply(caulis));
  event.Set("caulis_explore_slot_finish_time", ExplorationsReply(call));
}

// Registers the same description for both types, matching the two that Turn accepts.
const EventKind kind(EventType::CaulisEvent, Describe), replay(EventType::ReplayCaulisEvent, Describe);

}  // namespace

}  // namespace Server
