// Investigations: each inspection and each success brings money.
#include "server/training/modes/mode_rules.h"
#include "training/modes/investigation/chousa_constants.h"

namespace Server {
namespace {

using namespace Ikusei::Investigation;

int Inspections(const ModeReport& report) { return report.Count("observe_count", report.specialActions); }

int Successes(const ModeReport& report) {
  constexpr int countries = 5;
  return report.Count("survey_success_count", countries * report.turns);
}

void Check(const Call&, const ModeReport& report) {
  Inspections(report);
  Successes(report);
}

void Pay(Call& call, const ModeReport& report, Earnings& earnings, const Character&) {
  int bonus = 0;
  const auto draw = [&](int times, Constant least, Constant most) {
    while (times-- > 0) bonus += call.chance.Int(report.constant[least], report.constant[most] + 1);
  };
  draw(Inspections(report), getEnMin, getEnMax);
  draw(Successes(report), partnerGetEnMin, partnerGetEnMax);
  earnings.money += bonus;
  call.Reply("special_command_result/research_en_bonus", bonus);
}

const ModeRules investigation(SpecialCommandId::Chousa, {.actionsOfATurn = 1, .check = Check, .pay = Pay});

}  // namespace
}  // namespace Server
