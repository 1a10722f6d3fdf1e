// The search: each part that ends with nobody lost brings card experience, and each partner who is found a drop.
#include "server/training/modes/mode_rules.h"
#include "training/modes/search/sagasu_constants.h"

namespace Server {
namespace {

int MoreDrops(const ModeReport& report) { return report.turns; }  // in a turn, at most one partner gets lost

void Pay(Call& call, const ModeReport& report, Earnings& earnings, const Character&) {
  const int gatheredParts = report.Count("gather_bonus_count", report.run.partNo);
  const int bonus = gatheredParts * report.constant[Ikusei::Search::cardExpOfPart];
  earnings.trainedExp += bonus;
  call.Reply("special_command_result/search_card_exp_bonus", bonus);
}

const ModeRules search(SpecialCommandId::Sagasu, {.moreDrops = MoreDrops, .pay = Pay});

}  // namespace
}  // namespace Server
