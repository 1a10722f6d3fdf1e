// Prophecies: the form that has become certain suits the run better, and the result tells when it has come true.
#include "data/cards/character_card_table.h"
#include "server/training/modes/mode_rules.h"
#include "training/modes/prophecy/prophecy_constants.h"

namespace Server {
namespace {

using Ikusei::ParamValue;

MissionCharaId CertainForm(const ModeReport& report) {
  return MissionCharaId(report.counters.Int("tokusei_cheat_char_id"));
}

// The form must be one of the character's, and the book read often enough: a reading discloses two things at most.
void Check(const Call& call, const ModeReport& report) {
  if (CertainForm(report) == MissionCharaId::none) return;
  const auto& form = call.Master<MissionCharacterTable>(CertainForm(report));
  Require(form.chara_id == call.Master<CharacterCardTable>(report.run.team.trained.card_id).chara_id,
          "the form is another character's", WrongInput);
  Require(2 * (report.specialActions - 1) >= Ikusei::Prophecy::NecessaryTermsNum(report.constant, form.rarity),
          "the book was read too seldom", WrongInput);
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

const ModeRules prophecy(SpecialCommandId::Prophecy, {.check = Check, .score = Score, .pay = Pay});

}  // namespace
}  // namespace Server
