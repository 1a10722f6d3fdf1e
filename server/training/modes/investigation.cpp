// Investigations: each inspection and each success brings money.
#include "server/training/modes/mode_rules.h"
#include "training/modes/investigation/chousa_constants.h"

namespace Server {
namespace {

using namespace Ikusei::Investigation;

void Pay(Call& call, const ModeReport& report, Earnings& earnings, const Character&) {
  constexpr int countries = 5;
  int bonus = 0;
  // Each time is a roll of its own, and none are made for a count of 0. The + 1 lets the highest
  // amount itself come up.
  const auto draw = [&](int times, Constant least, Constant most) {
    while (times-- > 0) bonus += call.chance.Int(report.constant[least], report.constant[most] + 1);
  };
  draw(report.Count("observe_count", report.turns), getEnMin, getEnMax);
  // A turn can bring one success in each country, so 10 turns allow 50 successes but only 10
  // observations.
  draw(report.Count("survey_success_count", countries * report.turns), partnerGetEnMin, partnerGetEnMax);
  earnings.money += bonus;
  call.Reply("special_command_result/research_en_bonus", bonus);
}

const ModeRules investigation(SpecialCommandId::Chousa, {.pay = Pay});

}  // namespace
}  // namespace Server
