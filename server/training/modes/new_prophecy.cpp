// New prophecies: each wish rules out lower rarities.
#include "server/training/modes/mode_rules.h"
#include "training/modes/new_prophecy/new_prophecy_constants.h"

namespace Server {
namespace {

using namespace Ikusei::NewProphecy;

std::optional<float> Score(const Call&, const ModeReport& report, const MissionCharacterTable::Info& form,
                           const Ikusei::KakuseiTerms& terms) {
  const int wishes = report.Count("strong_wish_level", report.constant[activeBorder]);
  // The excluded rarity is itself barred: if it is 2, forms of rarity 1 and 2 drop out and 3
  // stays. The wishes were limited to activeBorder first, so a higher report rules out no more.
  if (int(form.rarity) <= GetExcludeRarity(report.constant, wishes)) return {};
  return terms.Score(Ikusei::ParamValue::Of(report.outcome.params), report.outcome.characteristics);
}

const ModeRules newProphecy(SpecialCommandId::NewProphecy, {.score = Score});

}  // namespace
}  // namespace Server
