// Disasters that runs meet. No event places any yet; a walk does, for the current run or the next:
//
//   call walk/trainingDisaster {"part_no": 1, "turn_no": 2, "rank": 3}
#include "server/endpoint.h"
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
};

void ReplyStanding(Call& call) {
  constexpr std::array<std::string_view, 3> names{"さまよう<br>影", "うなる<br>黒雲", "星を喰らう<br>大嵐"};
  const Disasters& disasters = call.State<Disasters>();
  const int rank = disasters.standingRank, hp = 10'000 * rank * rank;
  if (rank == 0 || disasters.standsUntil <= call.now) return;
  call.Reply("disaster", Json::Object({{"id", rank},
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
}

const Endpoint hit("game/eventHitDisaster", By::Player, [](Call& call) {
  Disasters& disasters = call.State<Disasters>();
  const auto placed = std::ranges::find(disasters.pool, call.body.String("disaster_token"), &Disasters::Placed::Token);
  Require(call.State<Training>().run && placed != disasters.pool.end(), "no such disaster", WrongInput);
  disasters.standingRank = placed->rank;
  disasters.standsUntil = call.now + TimeSpan::FromHours(1);
  disasters.pool.erase(placed);
  ReplyStanding(call);
});

const Endpoint stop("game/eventDisasterStop", By::Player, [](Call& call) { call.State<Disasters>().standingRank = 0; });

const Endpoint place("walk/trainingDisaster", By::Walk, [](Call& call) {
  const auto placed = FromJson<Disasters::Placed>(call.body);
  Require(placed.rank >= 1 && placed.rank <= 3, "ranks are 1 to 3", WrongInput);
  call.State<Disasters>().pool.push_back(placed);
});

const Hook home(When::Home, ReplyStanding);

}  // namespace

Json DisasterPoolReply(const Call& call) {
  Json::ItemList pool;
  for (const Disasters::Placed& placed : call.State<Disasters>().pool)
    pool.push_back(Json::Object({{"token", placed.Token()},
                                 {"part_id", PartIdOf(call.State<Training>().run->spot, placed.part_no)},
                                 {"turn_no", placed.turn_no}}));
  return pool;
}

void ForgetDisasterPool(const Call& call) { call.State<Disasters>().pool.clear(); }

}  // namespace Server
