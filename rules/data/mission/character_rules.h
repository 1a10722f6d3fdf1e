// Values that are computed from an awakened character and its form (its row in the master data).
#pragma once

#include <array>

#include "data/mission/character_info_base.h"
#include "data/mission/mission_character_table.h"

namespace Awakened {

using Manager::CharacterInfoBase;
using Manager::MissionCharaPosition;
using Form = Manager::MissionCharacterTable::Info;

constexpr int noRow = -1;  // an empty slot; in lists of characters, the entry with which the player empties a slot
constexpr int parameterCount = 5;

int TotalOf(const CharacterInfoBase& character);
int ParameterOf(const CharacterInfoBase& character, Manager::SortBonus bonus);  // one of the five, or their total

// ---- positions

constexpr std::array memberPositions{MissionCharaPosition::sky, MissionCharaPosition::land,
                                     MissionCharaPosition::marine};

// The positions at which the form can fight. The flags in acquired_positions refer to these, not to sky, land and
// marine.
inline std::array<MissionCharaPosition, 3> AptitudesOf(const Form& form) {
  return {form.position1, form.position2, form.position3};
}
// Whether a character may take the position in a party; anybody may lead.
bool MayTake(const std::vector<bool>& acquired, const Form& form, MissionCharaPosition position);
std::string_view GetMissionCharaPositionName(MissionCharaPosition position);

// ---- skills

enum class SkillType : int32_t { ForgingLeader, DisasterLeader, ForgingMember, DisasterMember };
constexpr std::array skillTypes{SkillType::ForgingLeader, SkillType::DisasterLeader, SkillType::ForgingMember,
                                SkillType::DisasterMember};

constexpr bool IsLeaderSkill(SkillType type) { return type <= SkillType::DisasterLeader; }
constexpr bool IsDisasterSkill(SkillType type) {
  return type == SkillType::DisasterLeader || type == SkillType::DisasterMember;
}

// The skill's level in a character, or in any struct whose members have the same names.
auto& LevelOf(auto& character, SkillType type) {
  if (IsDisasterSkill(type))
    return IsLeaderSkill(type) ? character.disaster_leader_skill_lv : character.disaster_member_skill_lv;
  return IsLeaderSkill(type) ? character.forging_leader_skill_lv : character.forging_member_skill_lv;
}

}  // namespace Awakened
