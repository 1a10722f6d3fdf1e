// Talk: each partner with full love brings card experience, for the trained card and for every partner.
#include "server/training/modes/mode_rules.h"
#include "training/modes/talk/talk_constants.h"

namespace Server {
namespace {

void Pay(Call& call, const ModeReport& report, Earnings& earnings, const Character&) {
  const int fullLove = report.Count("partner_love_max_count", int(report.run.team.Partners().size()));
  const int bonus = fullLove * report.constant[Ikusei::Talk::getCardExp];
  earnings.trainedExp += bonus;
  earnings.partnerExp += bonus;
  call.Reply("special_command_result/chat_card_exp_bonus", bonus);
}

const ModeRules talk(SpecialCommandId::Talk, {.pay = Pay});

}  // namespace
}  // namespace Server
