/*
 * Keeps the one disaster that a player faces and the chain that waits behind it. Raise begins a
 * single one or a chain, RaiseNext moves along the chain, and StandingDisaster hides one whose
 * hour has passed, though it stays in the state. Make reads the shared strength for each new
 * disaster, so a change of strength must come before the next one is raised.
 */
#include "server/mission/disasters.h"

#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/items/gifts.h"
#include "server/items/rewards.h"

namespace Server {

// The header declares this instantiation extern, so the program needs it defined once, here.
template const SavedState savedState<Disasters>;

namespace {

// Indexed by rank - 1. The size is also the highest rank that "walk/disaster" accepts.
constexpr std::array<std::string_view, 4> names{"さまよう道化", "うなる火の玉", "星を喰らう<br>大嵐",
                                                "夜明けを<br>拒むもの"};

Disasters::Standing Make(const Call& call, int rank) {
  const int strength = call.State<Disasters>().strength;
  // Each point of strength adds 2 per cent of the base: rank 2 at strength 25 gives 10,000 * 4 *
  // 75 / 50 = 60,000.
  const int hp = 10'000 * rank * rank * (50 + strength) / 50;
  return {.rank = rank,
          .level = 10 * rank + strength,
          .hp = hp,
          .maxHp = hp,
          .hpHistory = {hp},
          .stage = DrawMissionStage(call),
          .until = call.now + TimeSpan::FromHours(1)};
}

const Endpoint stop("game/eventDisasterStop", By::Player, [](Call& call) {
  if (!StandingDisaster(call)) return CalmDisasters(call);  // the rest of a chain goes with one that was left alone
  int& strength = call.State<Disasters>().strength;
  strength = std::max(0, strength - 1);
  RaiseNext(call);
  ReplyStanding(call, "next_disaster");
});

const Endpoint raise("walk/disaster", By::Walk, [](Call& call) {
  const int rank = call.body.Int("rank");
  // Make takes any rank, so a wrong one would fail only later, when ReplyStanding looks up its
  // name.
  Require(rank >= 1 && rank <= std::ssize(names), "no such rank", WrongInput);
  Raise(call, {rank});
});

const Hook home(When::Home, [](Call& call) { ReplyStanding(call, "disaster"); });

}  // namespace

void Raise(Call& call, std::vector<int> ranks, Chain chain) {
  Disasters& disasters = call.State<Disasters>();
  // With Chain::No the chain stays empty, so RaiseNext finds nothing afterwards, and ReplyStanding
  // leaves out index and count.
  disasters.chain.clear();
  disasters.chainIndex = 0;
  if (chain == Chain::No) {
    disasters.standing = Make(call, ranks.at(0));
    return;
  }
  disasters.chain = std::move(ranks);
  RaiseNext(call);
}

void CalmDisasters(Call& call) {
  call.State<Disasters>().standing.reset();
  call.State<Disasters>().chain.clear();
}

void RaiseNext(Call& call) {
  Disasters& disasters = call.State<Disasters>();
  disasters.standing.reset();
  if (size_t(disasters.chainIndex) >= disasters.chain.size()) return disasters.chain.clear();
  // In a chain of {1, 3} the first call raises rank 1 and leaves the index at 1, the second raises
  // rank 3 and leaves 2, and a third empties the chain.
  disasters.standing = Make(call, disasters.chain[size_t(disasters.chainIndex++)]);
}

Disasters::Standing* StandingDisaster(Call& call) {
  auto& standing = call.State<Disasters>().standing;
  return standing && standing->until > call.now ? &*standing : nullptr;
}

void ReplyStanding(Call& call, const std::string& key) {
  const Disasters::Standing* standing = StandingDisaster(call);
  if (!standing) return;
  const Disasters& disasters = call.State<Disasters>();
  const int rank = standing->rank, lastModel = 3;
  call.Reply(key, Json::Object({{"id", rank},
                                {"position", -1},  // none is weak
                                {"model_no", std::min(rank, lastModel)},
                                {"name", names.at(size_t(rank) - 1)},
                                {"lv", standing->level},
                                {"rank", rank},
                                {"actual_hp", standing->hp},
                                {"max_hp", standing->maxHp},
                                {"limit_time", ToJson(standing->until)},
                                {"evaluation", standing->stage.Write()},
                                {"can_skip", disasters.won.contains(rank)}}));
  if (disasters.chain.empty()) return;
  call.Reply(key + "/disaster_current_index", disasters.chainIndex);
  call.Reply(key + "/disaster_total_count", int(disasters.chain.size()));
}

std::vector<RewardInfo> DisasterIngredients(const Call& call) {
  const auto turn = RunningEvent(call);
  if (!turn || turn->content != EventContentsId::yakusai) return {};
  return RewardsOf(call, GiftOf(call, GiftId::DisasterIngredients).OnDay(1));
}

}  // namespace Server
