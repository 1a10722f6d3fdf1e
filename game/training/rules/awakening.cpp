// The awakened form that a run heads for, and the hints on the way to the best ones.
#include "data/mission/awakening_tables.h"
#include "data/mission/mission_character_table.h"
#include "training/rules/kakusei_score.h"
#include "training/rules/rules.h"

namespace Ikusei {

static KakuseiTerms TermsOf(MissionCharaId id) {
  const auto& ranges = Store().mission_character_terms_table->GetInfo(id);
  KakuseiTerms terms{.p_min = ranges.p_min, .p_max = ranges.p_max};
  for (const auto& row : Store().mission_character_characteristic_terms_table->GetInfoList(id))
    terms.characteristics.push_back({int(row.characteristic_id), row.request == 1, row.point});
  return terms;
}

static std::vector<int> HeldIds(IkuseiDataManager& run) {
  std::vector<int> ids;
  for (const CharacteristicId id : run.State().possessCharacteristicList) ids.push_back(int(id));
  return ids;
}

// The character's forms above a rarity with their scores, the best first.
static std::vector<std::pair<float, MissionCharaId>> RankedForms(IkuseiDataManager& run, int aboveRarity) {
  std::vector<std::pair<float, MissionCharaId>> forms;
  for (const auto& form : Store().mission_character_table->GetCardDatabyCharaId(run.MainCharacterCharaId))
    if (int(form.rarity) > aboveRarity) forms.emplace_back(run.CalcKakuseiScore(form.id), form.id);
  std::ranges::stable_sort(forms, std::greater(), [](const auto& form) { return form.first; });
  return forms;
}

constexpr int anyRarity = -1;

float IkuseiDataManager::CalcKakuseiScore(MissionCharaId id) {
  return TermsOf(id).Score(GetCurrentParam().ToList(), HeldIds(*this));
}

float IkuseiDataManager::CalcKakuseiParamScore(MissionCharaId id) {
  return TermsOf(id).ParamScore(GetCurrentParam().ToList());
}

float IkuseiDataManager::CalcKakuseiCharacteristicScore(MissionCharaId id) {
  return TermsOf(id).CharacteristicScore(HeldIds(*this));
}

MissionCharaId IkuseiDataManager::GetCurrentKakuseiId(int excludeRarity) {
  auto forms = RankedForms(*this, GetSpecialCommandId() == SpecialCommandId::NewProphecy ? excludeRarity : anyRarity);
  if (forms.empty()) return MissionCharaId::none;
  std::erase_if(forms, [best = forms.front().first](const auto& form) { return form.first != best; });
  return (forms.size() == 1 ? forms.front() : RandomManager::OneOf(forms)).second;
}

std::vector<IkuseiDataManager::KakuseiHint> IkuseiDataManager::GetKakuseiHintInfo() {
  constexpr size_t most = 5;
  std::vector<KakuseiHint> hints;
  for (const auto& [score, id] : RankedForms(*this, anyRarity))
    if (hints.size() < most) hints.push_back({id, GetKakuseiHintParamType(id), GetKakuseiHintCharacteristicId(id)});
  return hints;
}

ParamType IkuseiDataManager::GetKakuseiHintParamType(MissionCharaId id) {
  const KakuseiTerms terms = TermsOf(id);
  ParamType worst = ParamType::None;
  float lowest = 100;
  for (const ParamType type : ParamTypeList) {
    const float rating = terms.Rating(size_t(type) - 1, GetCurrentParam(type)).value_or(lowest);
    if (rating >= lowest) continue;
    lowest = rating;
    worst = type;
  }
  return worst;
}

CharacteristicId IkuseiDataManager::GetKakuseiHintCharacteristicId(MissionCharaId id) {
  KakuseiTerms::Characteristic best;
  for (const auto& term : TermsOf(id).characteristics)
    if (term.isWanted && term.point > best.point && !HasCharacteristic(CharacteristicId(term.id))) best = term;
  return CharacteristicId(best.id);
}

}  // namespace Ikusei
