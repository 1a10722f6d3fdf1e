/*
 * Computes two separate scores from the characteristics a character holds. The integer score adds
 * up table scores, complete sets and combination rules. The KakuseiTerms score adds a parameter
 * rating and a characteristic rating, each on a scale up to 100. No state is kept between calls.
 */
#include "training/rules/scores.h"

#include <cmath>
#include <map>

#include "core/contains.h"

namespace Ikusei {

using Manager::CharacteristicTable, Manager::IkuseiData::CharacteristicBonus,
    Manager::IkuseiData::CharacteristicBonusRule;

static bool Has(Characteristics held, CharacteristicId id) { return Contains(held, id); }

int CharacteristicScore(Characteristics held, const CharacteristicTable& table, const CharacteristicBonus& sets,
                        const CharacteristicBonusRule& rules) {
  int score = CalcCharacteristicRuleBonus(held, table, rules);
  for (const CharacteristicId id : held) score += table.GetInfo(id).score;
  for (const auto& set : sets.GetList())
    if (std::ranges::all_of(set.tokusei_ids, [held](CharacteristicId id) { return Has(held, id); })) score += set.score;
  return score;
}

int CalcCharacteristicRuleBonus(Characteristics held, const CharacteristicTable& table,
                                const CharacteristicBonusRule& rules) {
  using Counts = std::map<std::pair<int, Manager::CharacteristicType>, int>;  // by rank and type
  Counts have;
  for (const CharacteristicId id : held) ++have[{table.GetInfo(id).rank, table.GetInfo(id).type}];

  int64_t total = 0;
  for (const auto& rule : rules.GetList()) {
    Counts need;
    for (size_t i = 0; i < rule.ranks.size(); ++i) ++need[{rule.ranks[i], rule.types[i]}];
    int64_t ways = 1;
    // A kind that isn't held counts as 0, which makes the whole product 0. With 4 held of a kind
    // needed twice and 3 of a kind needed once, the rule counts 6 * 3 = 18 times.
    for (const auto& [kind, count] : need) ways *= Combination(have[kind], count);
    total += ways * rule.score;
  }
  return int(total);
}

int64_t Combination(int n, int r) {
  if (r < 0 || n < r) return 0;
  const int k = std::min(r, n - r);
  int64_t ways = 1;
  // The division leaves no remainder, because after step i `ways` is itself a binomial
  // coefficient. For 2 of 5 it goes 1, 4, 10. Dividing before multiplying would lose fractions.
  for (int i = 1; i <= k; ++i) ways = ways * (n - k + i) / i;
  return ways;
}

std::optional<float> KakuseiTerms::Rating(ParamType type, int value) const {
  // ParamType::None wraps round to the largest size_t and so fails the bounds check below.
  const size_t index = size_t(type) - 1;
  if (index >= ranges.p_min.size() || index >= ranges.p_max.size()) return {};
  const int low = ranges.p_min[index], high = ranges.p_max[index];
  if (ranges.IsOpen(index)) return {};
  // With a range of 200 to 400, 150 rates 75 and 500 rates 80.
  if (value < low) return float(value) / float(low) * 100;
  return value > high ? float(high) / float(value) * 100 : 100;
}

float KakuseiTerms::ParamScore(ParamValue params) const {
  float sum = 0, count = 0;
  for (const ParamType type : IkuseiUtil::ParamTypeList)
    if (const auto rating = Rating(type, params.GetVal(type))) {
      sum += *rating;
      ++count;
    }
  return count > 0 ? sum / count : 0;
}

float KakuseiTerms::CharacteristicScore(Characteristics held) const {
  int wantedTotal = 0;
  float sum = 0;
  for (const Characteristic& term : characteristics) {
    if (IsWanted(term)) wantedTotal += term.point;
    if (Has(held, term.characteristic_id)) sum += float(IsWanted(term) ? term.point : -term.point);
  }
  // Unwanted characteristics can cancel wanted ones, but not push the rate below 0. With wanted
  // points 30 and 20, holding the first and an unwanted 10 gives 20 / 50 = 40 %, thus 40.6.
  const float rate = sum > 0 && wantedTotal > 0 ? sum / float(wantedTotal) * 100 : 0;
  return 1 + rate / 100 * 99;
}

float KakuseiTerms::Score(ParamValue params, Characteristics held) const {
  return std::floor((ParamScore(params) + CharacteristicScore(held)) * 10) / 10;
}

}  // namespace Ikusei
