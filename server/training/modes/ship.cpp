// The ship: what was picked up and kept is paid at the run's end, beside the spot's own drops.
#include "core/text.h"
#include "server/items/rewards.h"
#include "server/training/modes/mode_rules.h"
#include "training/modes/ship/ship_picks.h"

namespace Server {
namespace {

using namespace Ikusei::Ship;
using Ikusei::DropItemType;

struct Found {
  RewardInfo reward;
  DropItemType type{};
};

// At most what the directions offer of this item, twice after a wait.
Found Judged(const ModeReport& report, ItemID id, int count) {
  Pick most{.id = id};
  for (const ShipCommandRank rank : {ShipCommandRank::Rank1, ShipCommandRank::Rank2})
    for (const Pick& pick : PicksOf(rank, report.constant))
      if (pick.id == id && pick.count > most.count) most = pick;
  count = AtMost(2 * most.count, count, fmt::format("item {} from the lake", int(id)));
  return {{RewardType::item, int(id), count}, most.type};
}

std::vector<Found> Finds(const ModeReport& report) {
  std::vector<Found> finds;
  for (const Json& entry : report.counters["ship_items"].Items())
    for (const auto& [id, count] : entry.Members())
      finds.push_back(Judged(report, ItemID(Strings::ToInt(id).value_or(0)), count.Int()));
  std::erase_if(finds, [](const Found& found) { return found.reward.count == 0; });
  constexpr int findsOfAPickUp = 2;
  finds.resize(size_t(AtMost(findsOfAPickUp * report.turns, int(finds.size()), "finds from the lake")));
  return finds;
}

// Normal ones first, as the client expects.
void Pay(Call& call, const ModeReport& report, Earnings&, const Character&) {
  std::vector<Found> finds = Finds(report);
  std::ranges::stable_sort(finds, {}, &Found::type);
  std::vector<RewardInfo> rewards;
  for (const Found& found : finds) call.Grant(rewards.emplace_back(found.reward));
  call.Reply("special_command_result/ship_get_items", ToJson(rewards));
}

const ModeRules ship(SpecialCommandId::Ship, {.pay = Pay});

}  // namespace
}  // namespace Server
