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

// One of what the directions offer, in its number or, after a wait, twice that.
Found Judged(const ModeReport& report, ItemID id, int count) {
  for (const ShipCommandRank rank : {ShipCommandRank::Rank1, ShipCommandRank::Rank2})
    for (const Pick& pick : PicksOf(rank, report.constant))
      if (pick.id == id && (count == pick.count || count == 2 * pick.count))
        return {{RewardType::item, int(id), count}, pick.type};
  throw Refusal{fmt::format("no ship finds {} of item {}", count, int(id)), WrongInput};
}

std::vector<Found> Finds(const ModeReport& report) {
  std::vector<Found> finds;
  for (const Json& entry : report.counters["ship_items"].Items())
    for (const auto& [id, count] : entry.Members())
      finds.push_back(Judged(report, ItemID(Strings::ToInt(id).value_or(0)), count.Int()));
  Require(std::ssize(finds) <= 2 * report.specialActions, "more finds than pick-ups", WrongInput);
  return finds;
}

void Check(const Call&, const ModeReport& report) { Finds(report); }

// Normal ones first, as the client expects.
void Pay(Call& call, const ModeReport& report, Earnings&, const Character&) {
  std::vector<Found> finds = Finds(report);
  std::ranges::stable_sort(finds, {}, &Found::type);
  std::vector<RewardInfo> rewards;
  for (const Found& found : finds) call.Grant(rewards.emplace_back(found.reward));
  call.Reply("special_command_result/ship_get_items", ToJson(rewards));
}

const ModeRules ship(SpecialCommandId::Ship, {.actionsOfATurn = 1, .check = Check, .pay = Pay});

}  // namespace
}  // namespace Server
