// The scores of a run's outcome. The run's hints and the server's verdict both come from here, so nothing here asks the
// store.
#pragma once

#include "data/mission/awakening_tables.h"
#include "data/mission/characteristic_table.h"
#include "data/training/commu_tables.h"
#include "data/training/run_values.h"

namespace Ikusei {

using Characteristics = std::span<const CharacteristicId>;

// The sum of their own scores, the scores of complete sets, and the bonus of the rules.
int CharacteristicScore(Characteristics held, const Manager::CharacteristicTable& table,
                        const Manager::IkuseiData::CharacteristicBonus& sets,
                        const Manager::IkuseiData::CharacteristicBonusRule& rules);
int CalcCharacteristicRuleBonus(Characteristics held, const Manager::CharacteristicTable& table,
                                const Manager::IkuseiData::CharacteristicBonusRule& rules);
int64_t Combination(int n, int r);

// How well a trained character suits one awakened form. It refers to the form's rows.
struct KakuseiTerms {
  using Characteristic = Manager::MissionCharacterCharacteristicTermsTable::Info;
  static bool IsWanted(const Characteristic& term) { return term.request == 1; }  // else it counts against the form

  const Manager::MissionCharacterTermsTable::Info& ranges;
  std::span<const Characteristic> characteristics;

  // 100 within the range, less by the ratio outside it; nothing for a parameter that doesn't count.
  std::optional<float> Rating(ParamType type, int value) const;
  float ParamScore(ParamValue params) const;                   // the mean rating; 0 when none counts
  float CharacteristicScore(Characteristics held) const;       // 1 to 100
  float Score(ParamValue params, Characteristics held) const;  // their sum, cut to one decimal
};

}  // namespace Ikusei
