// Potions: each great success pays the trained card, and each potion is one rare reward of the spot.
#include "server/items/rewards.h"
#include "server/training/modes/mode_rules.h"
#include "training/modes/potion/potion_data_manager.h"

namespace Server {
namespace {

using Ikusei::Potion::PotionDataManager;

int GreatSuccesses(const ModeReport& report) {
  return report.Count("magic_potion_great_success_count", report.specialActions / PotionDataManager::makeGaugeMaximum);
}

int Potions(const ModeReport& report) {
  const auto& constant = report.constant;
  const int most = std::max(constant[PotionDataManager::getItemNumAtBigSuccess],
                            constant[PotionDataManager::getItemNumAtSpecialSuccess]);
  return report.Count("magic_potion_item_count", GreatSuccesses(report) * most);
}

void Check(const Call&, const ModeReport& report) { Potions(report); }

void Pay(Call& call, const ModeReport& report, Earnings& earnings, const Character&) {
  const int cardExp = GreatSuccesses(report) * report.constant[PotionDataManager::cardExpAtBigSuccess];
  earnings.trainedExp += cardExp;
  call.Reply("special_command_result/magic_potion_card_exp_bonus", cardExp);
  call.Reply("special_command_result/magic_potion_get_items", PayRareDrops(call, report.run, Potions(report)));
}

const ModeRules potion(SpecialCommandId::Potion, {.actionsOfATurn = 2, .check = Check, .pay = Pay});

}  // namespace
}  // namespace Server
