// The flea market: the trinkets are worth money, and brooches and pendants are drops.
#include <numeric>

#include "server/training/modes/mode_rules.h"
#include "training/modes/hunt/hunt_constants.h"

namespace Server {
namespace {

using namespace Ikusei::Hunt;

// MoreDrops and Pay both count through here, so drops and money rest on the same limited trinkets.
// Parts first limits all kinds together, then each kind gets a limit of its own.
std::vector<int> Trinkets(const ModeReport& report) {
  constexpr std::string_view name = "flea_market_items";
  std::vector<int> counts =
      report.Parts(name, huntItemTypes, MostTrinkets(report.constant, report.run.partNo, report.turns));
  // Summed before the loop lowers any count, so the limit of a kind doesn't depend on the kinds
  // before it.
  const int total = std::accumulate(counts.begin(), counts.end(), 0);
  for (size_t i = 0; i < counts.size(); ++i)
    counts[i] = AtMost(MostOfAKind(report.constant, total, int(i)), counts[i], name);
  return counts;
}

int MoreDrops(const ModeReport& report) {
  int drops = 0;
  const std::vector<int> counts = Trinkets(report);
  // The kinds number from 1 but the list from 0, so counts[0] belongs to HuntItemType(1). Rings
  // bring only money.
  for (size_t i = 0; i < counts.size(); ++i) drops += TrinketOf(HuntItemType(i + 1)) == Trinket::Ring ? 0 : counts[i];
  return drops;
}

void Pay(Call& call, const ModeReport& report, Earnings& earnings, const Character&) {
  int bonus = 0;
  const std::vector<int> counts = Trinkets(report);
  // The constants from goldBroochToYen on must stay in the order of the reported list, since the
  // index picks the price.
  for (size_t i = 0; i < counts.size(); ++i) bonus += counts[i] * report.constant[goldBroochToYen + int(i)];
  earnings.money += bonus;
  call.Reply("special_command_result/flea_market_en_bonus", bonus);
}

const ModeRules hunt(SpecialCommandId::Hunt, {.moreDrops = MoreDrops, .pay = Pay});

}  // namespace
}  // namespace Server
