// The scores that decide which form a training run's character awakens to. The client uses them for hints, the server
// for the result, so they don't read the client's data store.
#pragma once

#include "data/mission/awakening_tables.h"
#include "data/mission/characteristic_table.h"
#include "data/training/commu_tables.h"
#include "data/training/run_values.h"

namespace Ikusei {

using Characteristics = std::span<const CharacteristicId>;

// The sum of the characteristics' own scores, the scores of complete sets, and CalcCharacteristicRuleBonus.
int CharacteristicScore(Characteristics held, const Manager::CharacteristicTable& table,
                        const Manager::IkuseiData::CharacteristicBonus& sets,
                        const Manager::IkuseiData::CharacteristicBonusRule& rules);
// A rule gives its score for each way to pick characteristics of the ranks and types that it names.
int CalcCharacteristicRuleBonus(Characteristics held, const Manager::CharacteristicTable& table,
                                const Manager::IkuseiData::CharacteristicBonusRule& rules);
int64_t Combination(int n, int r);  // in how many ways r of n things can be picked

// Rates how well a trained character meets the conditions of one awakened form. It refers to the form's rows, which
// must outlive it.
struct KakuseiTerms {
  using Characteristic = Manager::MissionCharacterCharacteristicTermsTable::Info;
  // Whether having the characteristic raises the score; otherwise it lowers the score.
  static bool IsWanted(const Characteristic& term) { return term.request == 1; }

  const Manager::MissionCharacterTermsTable::Info& ranges;
  std::span<const Characteristic> characteristics;

  // 100 if the value is in the range; outside it, less in proportion. Nothing for a parameter without a condition.
  std::optional<float> Rating(ParamType type, int value) const;
  float ParamScore(ParamValue params) const;  // the mean rating; 0 without any conditions
  // 1 to 100, by the points of the wanted and unwanted characteristics.
  float CharacteristicScore(Characteristics held) const;
  float Score(ParamValue params, Characteristics held) const;  // the sum of both scores, cut to one decimal
};

}  // namespace Ikusei
