// Disasters that runs meet: at the spots of events, or where a walk places one, for the current run or the next:
//
//   call walk/trainingDisaster {"part_no": 1, "turn_no": 2, "rank": 3}
#include "server/mission/disasters.h"
#include "cards/awakened/editor/formation.h"
#include "data/items/item_tables.h"
#include "data/training/episode_tables.h"
#include "server/awakened/characters.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/training/runs.h"

namespace Server {

namespace {

struct DisasterPool {
  static constexpr auto savedAs = "disaster_pool";
  struct Placed {
    int part_no = 1, turn_no = 1, rank = 1;
    MemberList<&Placed::part_no, &Placed::turn_no, &Placed::rank> members;
    std::string Token() const { return fmt::format("disaster-{}-{}", part_no, turn_no); }
  };
  std::vector<Placed> pool;
  DateTime lastDay;  // the last day on which one was placed outside events
  MemberList<&DisasterPool::pool, &DisasterPool::lastDay> members;
};

const Endpoint hit("game/eventHitDisaster", By::Player, [](Call& call) {
  BeginTurn(call);  // an event that is over leaves its places empty
  Require(call.State<Training>().run.has_value(), "no run is being played");
  auto& pool = call.State<DisasterPool>().pool;
  const auto placed = std::ranges::find(pool, call.body.String("disaster_token"), &DisasterPool::Placed::Token);
  if (placed != pool.end()) {  // else the player has met it on another device
    placed->rank > 0 ? Raise(call, {placed->rank}) : CalmDisasters(call);
    pool.erase(placed);
  }
  ReplyStanding(call, "disaster");
});

const Endpoint place("walk/trainingDisaster", By::Walk, [](Call& call) {
  const auto placed = FromJson<DisasterPool::Placed>(call.body);
  Require(placed.rank >= 1 && placed.rank <= 4, "ranks are 1 to 4", WrongInput);
  call.State<DisasterPool>().pool.push_back(placed);
});

}  // namespace

Json DisasterPoolReply(const Call& call, const Run& run) {
  Json::ItemList pool;
  for (const DisasterPool::Placed& placed : call.State<DisasterPool>().pool)
    pool.push_back(Json::Object(
        {{"token", placed.Token()}, {"part_id", PartIdOf(run.spot, placed.part_no)}, {"turn_no", placed.turn_no}}));
  return pool;
}

void SkipDisasters(Call& call, const std::set<int>& ranks) {
  std::erase_if(call.State<DisasterPool>().pool, [&](const auto& placed) { return ranks.contains(placed.rank); });
}

static std::vector<int> WaitingRanks(Call& call) {
  BeginTurn(call);
  std::vector<int> ranks;
  for (const DisasterPool::Placed& placed : call.State<DisasterPool>().pool)
    if (placed.rank > 0) ranks.push_back(placed.rank);
  return ranks;
}

bool HasDisasterPool(Call& call) { return !WaitingRanks(call).empty(); }

void RaiseDisasterChain(Call& call) {
  std::vector<int> ranks = WaitingRanks(call);
  if (ranks.empty()) return;
  Raise(call, std::move(ranks), Chain::Yes);
  ReplyStanding(call, "disaster");
}

void ForgetDisasterPool(Call& call) { call.State<DisasterPool>().pool.clear(); }

// The client still knows where the run would have met them, so these places stay, and are empty. A run at an ordinary
// spot keeps the day's one.
void ForgetDisasters(Call& call) {
  CalmDisasters(call);
  const std::optional<Run>& run = call.State<Training>().run;
  const auto turn = CurrentEvent(call);  // all events have the same spots
  if (run && turn && std::ranges::count(turn->spots, run->spot) == 0) return;
  for (DisasterPool::Placed& placed : call.State<DisasterPool>().pool) placed.rank = 0;
}

// The first run of a day meets one, wherever it leads, once the player has a party to fight it.
static void PlaceDailyOne(Call& call, ResinId spot) {
  DisasterPool& disasters = call.State<DisasterPool>();
  if (disasters.lastDay == DayOf(call.now) || !HasFullDisasterParty(call)) return;
  constexpr int part = 2;
  const int turns = int(call.Master<IkuseiData::IkuTurnTable>().GetList(PartIdOf(spot, part)).size());
  if (turns < 2) return;
  disasters.lastDay = DayOf(call.now);
  disasters.pool.push_back({part, call.chance.Int(2, turns + 1), call.chance.Int(1, 3)});
}

// Whether runs at this spot meet an event's disasters. Players with too few characters for a party meet none.
bool HasEventDisasters(const Call& call, ResinId spot) {
  return IsEventSpot(call, spot) && std::ssize(call.State<Characters>().owned) >= Awakened::slotCount;
}

// In each part of a run at an event's spot there may be one. Incense calls more of them, or stronger ones.
void PlaceDisasters(Call& call, const Run& run) {
  const ResinId spot = run.spot;
  if (!IsEventSpot(call, spot)) return PlaceDailyOne(call, spot);
  if (!HasEventDisasters(call, spot)) return;
  const auto typeOf = [&](ItemID item) { return call.Master<ItemTable>().GetInfo(item).type; };
  const ItemType type = typeOf(run.eventItem);
  const float percent = type == ItemType::disaster_fixed_item       ? 100
                        : type == ItemType::yakusai_appearance_rate ? 60
                                                                    : 35;
  const float strong = std::ranges::count(run.items, ItemType::super_class_yakusai_appear_up, typeOf) > 0 ? 40 : 10;
  for (int part = 1; part <= partsOfARun; ++part) {
    const int turns = int(call.Master<IkuseiData::IkuTurnTable>().GetList(PartIdOf(spot, part)).size());
    if (turns < 2 || call.chance.Float(0, 100) >= percent) continue;
    const int rank = call.chance.Float(0, 100) < strong ? call.chance.Int(3, 5) : call.chance.Int(1, 3);
    call.State<DisasterPool>().pool.push_back({part, call.chance.Int(2, turns + 1), rank});
  }
}

}  // namespace Server
