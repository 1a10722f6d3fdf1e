// Potions: each great success pays the trained card, and each potion is one rare reward of the spot.
#include "server/items/rewards.h"
#include "server/training/modes/mode_rules.h"
#include "training/modes/potion/potion_constants.h"

namespace Server {
namespace {

using namespace Ikusei::Potion;

int GreatSuccesses(const ModeReport& report) {
  return report.Count("magic_potion_great_success_count", MostGreatPotions(report.constant, report.turns));
}

// The limit builds on the great successes after their own limit. If the two constants were 1 and
// 2, 3 great successes would allow 6 potions.
int Potions(const ModeReport& report) {
  const auto& constant = report.constant;
  const int most = std::max(constant[getItemNumAtBigSuccess], constant[getItemNumAtSpecialSuccess]);
  return report.Count("magic_potion_item_count", GreatSuccesses(report) * most);
}

void Pay(Call& call, const ModeReport& report, Earnings& earnings, const Character&) {
  const int cardExp = GreatSuccesses(report) * report.constant[cardExpAtBigSuccess];
  earnings.trainedExp += cardExp;
  call.Reply("special_command_result/magic_potion_card_exp_bonus", cardExp);
  // These rewards are paid at once, apart from the run's rare drops, so the mode needs no
  // moreDrops. The experience above only joins the earnings, which are paid after this step.
  call.Reply("special_command_result/magic_potion_get_items", PayRareDrops(call, report.run, Potions(report)));
}

const ModeRules potion(SpecialCommandId::Potion, {.pay = Pay});

}  // namespace
}  // namespace Server
