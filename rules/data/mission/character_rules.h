// Values that follow from an awakened character's record and its form. These need no store, so the server shares them.
#pragma once

#include <array>

#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini.h"

namespace Awakened {

using Manager::MissionCharaPosition;
using Manager::MyMiniInfo;
using Form = Manager::MissionCharacterTable::Info;

constexpr int noRow = -1;  // an empty slot, and the entry of a list that empties one
constexpr int parameterCount = 5;

int TotalOf(const MyMiniInfo& character);
int ParameterOf(const MyMiniInfo& character, Manager::SortBonus bonus);  // one of the five, or their total

// ---- positions

constexpr std::array memberPositions{MissionCharaPosition::sky, MissionCharaPosition::land,
                                     MissionCharaPosition::marine};

// A record's acquired_positions has a flag for each of these, not for sky, land and sea.
inline std::array<MissionCharaPosition, 3> AptitudesOf(const Form& form) {
  return {form.position1, form.position2, form.position3};
}
bool MayTake(const std::vector<bool>& acquired, const Form& form, MissionCharaPosition position);  // anybody may lead
std::string_view GetMissionCharaPositionName(MissionCharaPosition position);

// ---- skills

enum class SkillType : int32_t { ForgingLeader, DisasterLeader, ForgingMember, DisasterMember };
constexpr std::array skillTypes{SkillType::ForgingLeader, SkillType::DisasterLeader, SkillType::ForgingMember,
                                SkillType::DisasterMember};

constexpr bool IsLeaderSkill(SkillType type) { return type <= SkillType::DisasterLeader; }
constexpr bool IsDisasterSkill(SkillType type) {
  return type == SkillType::DisasterLeader || type == SkillType::DisasterMember;
}

// Of a record, or of anything else that names its four levels alike.
auto& LevelOf(auto& character, SkillType type) {
  if (IsDisasterSkill(type))
    return IsLeaderSkill(type) ? character.disaster_leader_skill_lv : character.disaster_member_skill_lv;
  return IsLeaderSkill(type) ? character.forging_leader_skill_lv : character.forging_member_skill_lv;
}

}  // namespace Awakened
