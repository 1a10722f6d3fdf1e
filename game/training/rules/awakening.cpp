// The form as which a run would awaken now, and the hints on the way to the best forms.
#include "data/mission/mission_character_table.h"
#include "training/rules/rules.h"
#include "training/rules/wanted.h"

namespace Ikusei {

KakuseiTerms TermsOf(MissionCharaId id) {
  return {Store().mission_character_terms_table->GetInfo(id),
          Store().mission_character_characteristic_terms_table->GetInfoList(id)};
}

// Gives the id of a default-constructed Characteristic if no term qualifies. The strict comparison
// keeps the first of several terms with equal points.
CharacteristicId MostWanted(const KakuseiTerms& terms, Characteristics held) {
  KakuseiTerms::Characteristic best;
  for (const auto& term : terms.characteristics)
    if (KakuseiTerms::IsWanted(term) && term.point > best.point && !Contains(held, term.characteristic_id)) best = term;
  return best.characteristic_id;
}

// The character's possible forms with their scores, the best first.
static std::vector<std::pair<float, MissionCharaId>> RankedForms(IkuseiDataManager& run) {
  std::vector<std::pair<float, MissionCharaId>> forms;
  // The border is exclusive: with an exclude rarity of 2, a form of rarity 2 is out and one of
  // rarity 3 is in.
  for (const auto& form : Store().mission_character_table->GetCardDatabyCharaId(run.MainCharacterCharaId))
    if (int(form.rarity) > run.GetExcludeRarity()) forms.emplace_back(run.CalcKakuseiScore(form.id), form.id);
  // The sort is stable, so forms with equal scores stay in table order and the hints don't swap
  // places between calls.
  std::ranges::stable_sort(forms, std::greater(), [](const auto& form) { return form.first; });
  return forms;
}

float IkuseiDataManager::CalcKakuseiScore(MissionCharaId id) {
  return TermsOf(id).Score(GetCurrentParam(), State().possessCharacteristicList);
}

float IkuseiDataManager::CalcKakuseiParamScore(MissionCharaId id) { return TermsOf(id).ParamScore(GetCurrentParam()); }

float IkuseiDataManager::CalcKakuseiCharacteristicScore(MissionCharaId id) {
  return TermsOf(id).CharacteristicScore(State().possessCharacteristicList);
}

MissionCharaId IkuseiDataManager::GetCurrentKakuseiId() {
  auto forms = RankedForms(*this);
  if (forms.empty()) return MissionCharaId::none;
  // Comparing floats exactly works here, because best is a copy of one of these scores; the front
  // form therefore remains.
  std::erase_if(forms, [best = forms.front().first](const auto& form) { return form.first != best; });
  // Chance decides only between equal best scores. Two calls on the same state can then name
  // different forms.
  return (forms.size() == 1 ? forms.front() : RandomManager::OneOf(forms)).second;
}

std::vector<IkuseiDataManager::KakuseiHint> IkuseiDataManager::GetKakuseiHintInfo() {
  constexpr size_t most = 5;
  std::vector<KakuseiHint> hints;
  for (const auto& [score, id] : RankedForms(*this))
    if (hints.size() < most) hints.push_back({id, GetKakuseiHintParamType(id), GetKakuseiHintCharacteristicId(id)});
  return hints;
}

ParamType IkuseiDataManager::GetKakuseiHintParamType(MissionCharaId id) {
  const KakuseiTerms terms = TermsOf(id);
  ParamType worst = ParamType::None;
  float lowest = 100;
  for (const ParamType type : ParamTypeList) {
    // A parameter without a rating takes the value of lowest and so fails the test below. Ratings
    // of 100 or more don't count either: 80, none, 60, 60 picks the third parameter, and 100
    // throughout gives None.
    const float rating = terms.Rating(type, GetCurrentParam(type)).value_or(lowest);
    if (rating >= lowest) continue;
    lowest = rating;
    worst = type;
  }
  return worst;
}

CharacteristicId IkuseiDataManager::GetKakuseiHintCharacteristicId(MissionCharaId id) {
  return MostWanted(TermsOf(id), State().possessCharacteristicList);
}

}  // namespace Ikusei
