// The flea market: the trinkets are worth money, and brooches and pendants are drops.
#include <numeric>

#include "server/training/modes/mode_rules.h"
#include "training/modes/hunt/hunt_constants.h"

namespace Server {
namespace {

using namespace Ikusei::Hunt;

// A hunt finds 1.6 trinkets on average. Apart from a few, even a lucky run doesn't find two in each, or one kind twice
// as often as its share.
std::vector<int> Trinkets(const ModeReport& report) {
  constexpr int aFew = 10;
  const int most =
      std::min(report.specialActions * report.constant[maxHuntItemDropNum], aFew + 2 * report.specialActions);
  std::vector<int> counts = report.Counts("flea_market_items", huntItemTypes, most);
  const int total = std::accumulate(counts.begin(), counts.end(), 0);
  Require(total <= most, "more trinkets than hunts can find", WrongInput);
  for (size_t i = 0; i < counts.size(); ++i) {
    const int share = report.constant[goldBroochRate + int(i)] + report.constant[addLotteryRateBrooch];
    Require(counts[i] <= aFew + 2 * total * share / 100, "too many of one kind", WrongInput);
  }
  return counts;
}

int MoreDrops(const ModeReport& report) {
  int drops = 0;
  const std::vector<int> counts = Trinkets(report);
  for (size_t i = 0; i < counts.size(); ++i) drops += TrinketOf(HuntItemType(i + 1)) == Trinket::Ring ? 0 : counts[i];
  return drops;
}

void Pay(Call& call, const ModeReport& report, Earnings& earnings, const Character&) {
  int bonus = 0;
  const std::vector<int> counts = Trinkets(report);
  for (size_t i = 0; i < counts.size(); ++i) bonus += counts[i] * report.constant[goldBroochToYen + int(i)];
  earnings.money += bonus;
  call.Reply("special_command_result/flea_market_en_bonus", bonus);
}

const ModeRules hunt(SpecialCommandId::Hunt, {.actionsOfATurn = 8, .moreDrops = MoreDrops, .pay = Pay});

}  // namespace
}  // namespace Server
