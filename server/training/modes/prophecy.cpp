// Prophecies: the form that has become certain suits the run better, and the result tells when it has come true.
#include "server/training/modes/mode_rules.h"
#include "training/modes/prophecy/prophecy_constants.h"

namespace Server {
namespace {

using Ikusei::ParamValue;

MissionCharaId CertainForm(const ModeReport& report) {
  return MissionCharaId(report.counters.Int("tokusei_cheat_char_id"));
}

std::optional<float> Score(const Call&, const ModeReport& report, const MissionCharacterTable::Info& form,
                           const Ikusei::KakuseiTerms& terms) {
  const auto params = ParamValue::Of(report.outcome.params);
  const auto& held = report.outcome.characteristics;
  if (form.id != CertainForm(report)) return terms.Score(params, held);
  return Ikusei::Prophecy::CheatScore(terms.ParamScore(params), terms.CharacteristicScore(held));
}

void Pay(Call& call, const ModeReport& report, Earnings&, const Character& awakened) {
  call.Reply("special_command_result/prophecy_flag", awakened.mission_char_id == CertainForm(report));
}

const ModeRules prophecy(SpecialCommandId::Prophecy, {.score = Score, .pay = Pay});

}  // namespace
}  // namespace Server
