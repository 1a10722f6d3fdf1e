// Disasters that runs meet: at the spots of events, or where a walk places one, for the current run or the next:
//
//   call walk/trainingDisaster {"part_no": 1, "turn_no": 2, "rank": 3}
#include "data/items/item_tables.h"
#include "data/training/episode_tables.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/training/runs.h"

namespace Server {

namespace {

struct Disasters {
  static constexpr auto savedAs = "training_disasters";
  struct Placed {
    int part_no = 1, turn_no = 1, rank = 1;
    std::string Token() const { return fmt::format("disaster-{}-{}", part_no, turn_no); }
  };
  std::vector<Placed> pool;
  int standingRank = 0;  // of the one that the player has met; 0: none
  DateTime standsUntil;
  std::vector<int> chain;  // the ranks of those that automatic training has left
  int chainIndex = 0;      // of the standing one, from 1
};

void ReplyStanding(Call& call, const std::string& key = "disaster") {
  constexpr std::array<std::string_view, 3> names{"さまよう<br>影", "うなる<br>黒雲", "星を喰らう<br>大嵐"};
  const Disasters& disasters = call.State<Disasters>();
  const int rank = disasters.standingRank, hp = 10'000 * rank * rank;
  if (rank == 0 || disasters.standsUntil <= call.now) return;
  call.Reply(key, Json::Object({{"id", rank},
                                {"position", 0},
                                {"model_no", rank},
                                {"name", names.at(size_t(rank - 1))},
                                {"lv", 10 * rank},
                                {"rank", rank},
                                {"actual_hp", hp},
                                {"max_hp", hp},
                                {"limit_time", ToJson(disasters.standsUntil)},
                                {"evaluation", Json::Object({{"weather", 1}, {"place", 1}, {"hint_id", 0}})},
                                {"can_skip", false}}));
  if (disasters.chain.empty()) return;
  call.Reply(key + "/disaster_current_index", disasters.chainIndex);
  call.Reply(key + "/disaster_total_count", int(disasters.chain.size()));
}

void Raise(const Call& call, int rank) {
  call.State<Disasters>().standingRank = rank;
  call.State<Disasters>().standsUntil = call.now + TimeSpan::FromHours(1);
}

void RaiseNextOfChain(const Call& call) {
  Disasters& disasters = call.State<Disasters>();
  if (size_t(disasters.chainIndex) >= disasters.chain.size()) disasters.chain.clear();
  Raise(call, disasters.chain.empty() ? 0 : disasters.chain[size_t(disasters.chainIndex++)]);
}

const Endpoint hit("game/eventHitDisaster", By::Player, [](Call& call) {
  Disasters& disasters = call.State<Disasters>();
  const auto placed = std::ranges::find(disasters.pool, call.body.String("disaster_token"), &Disasters::Placed::Token);
  Require(call.State<Training>().run && placed != disasters.pool.end(), "no such disaster", WrongInput);
  disasters.chain.clear();
  Raise(call, placed->rank);
  disasters.pool.erase(placed);
  ReplyStanding(call);
});

const Endpoint stop("game/eventDisasterStop", By::Player, [](Call& call) {
  RaiseNextOfChain(call);
  ReplyStanding(call, "next_disaster");
});

const Endpoint place("walk/trainingDisaster", By::Walk, [](Call& call) {
  const auto placed = FromJson<Disasters::Placed>(call.body);
  Require(placed.rank >= 1 && placed.rank <= 3, "ranks are 1 to 3", WrongInput);
  call.State<Disasters>().pool.push_back(placed);
});

const Hook home(When::Home, [](Call& call) { ReplyStanding(call); });

}  // namespace

Json DisasterPoolReply(const Call& call) {
  Json::ItemList pool;
  for (const Disasters::Placed& placed : call.State<Disasters>().pool)
    pool.push_back(Json::Object({{"token", placed.Token()},
                                 {"part_id", PartIdOf(call.State<Training>().run->spot, placed.part_no)},
                                 {"turn_no", placed.turn_no}}));
  return pool;
}

void SkipDisasters(const Call& call, const std::set<int>& ranks) {
  std::erase_if(call.State<Disasters>().pool, [&](const auto& placed) { return ranks.contains(placed.rank); });
}

bool HasDisasterPool(const Call& call) { return !call.State<Disasters>().pool.empty(); }

void RaiseDisasterChain(Call& call) {
  Disasters& disasters = call.State<Disasters>();
  if (disasters.pool.empty()) return;
  disasters.chain.clear();
  disasters.chainIndex = 0;
  for (const Disasters::Placed& placed : disasters.pool)
    if (placed.rank > 0) disasters.chain.push_back(placed.rank);
  RaiseNextOfChain(call);
  ReplyStanding(call);
}

void ForgetDisasterPool(const Call& call) { call.State<Disasters>().pool.clear(); }

// The client still knows where the run would have met them, so these places stay, and are empty.
void ForgetDisasters(const Call& call) {
  Disasters& disasters = call.State<Disasters>();
  disasters.standingRank = 0;
  disasters.chain.clear();
  for (Disasters::Placed& placed : disasters.pool) placed.rank = 0;
}

// In each part of a run there may be one. Incense calls more of them, or stronger ones.
void PlaceDisasters(const Call& call, ResinId spot, ItemID incense) {
  if (!IsEventSpot(call, spot)) return;
  const ItemType type = call.Master<ItemTable>().GetInfo(incense).type;
  const float percent = type == ItemType::disaster_fixed_item ? 100 : type == ItemType::yakusai_appearance_rate ? 60 : 35;
  const float strong = type == ItemType::super_class_yakusai_appear_up ? 40 : 10;
  for (int part = 1; part <= partsOfARun; ++part) {
    const int turns = int(call.Master<IkuseiData::IkuTurnTable>().GetList(PartIdOf(spot, part)).size());
    if (turns < 2 || call.chance.Float(0, 100) >= percent) continue;
    const int rank = call.chance.Float(0, 100) < strong ? 3 : call.chance.Int(1, 3);
    call.State<Disasters>().pool.push_back({part, call.chance.Int(2, turns + 1), rank});
  }
}

}  // namespace Server
