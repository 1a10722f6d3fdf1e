/*
 * Answers questions about an awakened character's parameters and positions, and changes nothing.
 * Numbers out of range get a harmless answer, 0 or a blank name, instead of an error.
 */
#include "data/mission/character_rules.h"

#include <numeric>

namespace Awakened {

int TotalOf(const CharacterInfoBase& character) {
  return std::reduce(character.commu_bonus.begin(), character.commu_bonus.end());
}

int ParameterOf(const CharacterInfoBase& character, Manager::SortBonus bonus) {
  if (bonus == Manager::SortBonus::all) return TotalOf(character);
  // As size_t, a negative number becomes huge, so this one comparison catches it too.
  return size_t(bonus) < character.commu_bonus.size() ? character.commu_bonus[size_t(bonus)] : 0;
}

bool MayTake(const std::vector<bool>& acquired, const Form& form, MissionCharaPosition position) {
  if (position == MissionCharaPosition::leader) return true;
  const auto aptitudes = AptitudesOf(form);
  // Flag i belongs to aptitude i. An aptitude without a flag counts as not acquired.
  for (size_t i = 0; i < std::min(aptitudes.size(), acquired.size()); ++i)
    if (acquired[i] && aptitudes[i] == position) return true;
  return false;
}

std::string_view GetMissionCharaPositionName(MissionCharaPosition position) {
  constexpr std::string_view names[] = {" ", "スカイ", "ランド", "マリン", "リーダー"};
  // The number picks the name, so 4 gives リーダー, and 5 or more falls back to the blank at 0.
  return names[size_t(position) < std::size(names) ? size_t(position) : 0];
}

}  // namespace Awakened
