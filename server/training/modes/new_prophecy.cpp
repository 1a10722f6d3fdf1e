// New prophecies: each wish rules out lower rarities.
#include "server/training/modes/mode_rules.h"
#include "training/modes/new_prophecy/new_prophecy_constants.h"

namespace Server {
namespace {

using namespace Ikusei::NewProphecy;

int Wishes(const ModeReport& report) {
  return report.Count("strong_wish_level", std::min(report.specialActions, report.constant[activeBorder]));
}

// Each wish takes a certain sum of parameters. These never fall, so the sum at the run's end can't be lower.
void Check(const Call&, const ModeReport& report) {
  const int wishes = Wishes(report);
  if (wishes == 0) return;
  const int border = report.constant[paramBorder1 + wishes - 1];
  Require(Ikusei::ParamValue::Of(report.outcome.params).GetTotalVal() >= border, "the run can't have wished so often",
          WrongInput);
}

std::optional<float> Score(const Call&, const ModeReport& report, const MissionCharacterTable::Info& form,
                           const Ikusei::KakuseiTerms& terms) {
  if (int(form.rarity) <= GetExcludeRarity(report.constant, Wishes(report))) return {};
  return terms.Score(Ikusei::ParamValue::Of(report.outcome.params), report.outcome.characteristics);
}

const ModeRules newProphecy(SpecialCommandId::NewProphecy, {.check = Check, .score = Score});

}  // namespace
}  // namespace Server
