// Talk: each partner with full love brings card experience, for the trained card and for every partner.
#include "server/training/modes/mode_rules.h"
#include "training/modes/talk/talk_constants.h"

namespace Server {
namespace {

int FullLove(const ModeReport& report) {
  return report.Count("partner_love_max_count", int(report.run.team.Partners().size()));
}

void Check(const Call&, const ModeReport& report) { FullLove(report); }

void Pay(Call& call, const ModeReport& report, Earnings& earnings, const Character&) {
  const int bonus = FullLove(report) * report.constant[Ikusei::Talk::getCardExp];
  earnings.trainedExp += bonus;
  earnings.partnerExp += bonus;
  call.Reply("special_command_result/chat_card_exp_bonus", bonus);
}

const ModeRules talk(SpecialCommandId::Talk, {.check = Check, .pay = Pay});

}  // namespace
}  // namespace Server
