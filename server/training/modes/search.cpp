// The search: each part that ends with nobody lost brings card experience, and each search may find a drop.
#include "server/training/modes/mode_rules.h"
#include "training/modes/search/sagasu_constants.h"

namespace Server {
namespace {

int GatheredParts(const ModeReport& report) { return report.Count("gather_bonus_count", report.run.partNo); }

void Check(const Call&, const ModeReport& report) { GatheredParts(report); }

int MoreDrops(const ModeReport& report) { return report.specialActions; }

void Pay(Call& call, const ModeReport& report, Earnings& earnings, const Character&) {
  const int bonus = GatheredParts(report) * report.constant[Ikusei::Search::cardExpOfPart];
  earnings.trainedExp += bonus;
  call.Reply("special_command_result/search_card_exp_bonus", bonus);
}

const ModeRules search(SpecialCommandId::Sagasu,
                       {.actionsOfATurn = 1, .check = Check, .moreDrops = MoreDrops, .pay = Pay});

}  // namespace
}  // namespace Server
