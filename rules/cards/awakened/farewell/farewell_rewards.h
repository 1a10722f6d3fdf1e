// The rewards for parting with an awakened character.
#pragma once

#include <variant>

#include "data/items/rewards.h"
#include "data/mission/character_rules.h"

namespace Manager {
class CharacteristicTable;
class MissionCharacterBarterTable;
}  // namespace Manager

namespace Awakened {

constexpr int maxSelectNum = 100;  // characters in one farewell

struct FarewellTables {
  const Manager::MissionCharacterTable& forms;
  const Manager::MissionCharacterBarterTable& barter;
  const Manager::CharacteristicTable& characteristics;
  const Manager::RewardGroupTable& groups;
};

struct ParameterTotal {  // the sum of a character's parameters
  int value = 0;
  auto operator<=>(const ParameterTotal&) const = default;
};
// The reward for one of a character's features.
struct FarewellShare {
  using Feature = std::variant<Manager::Rarity, Manager::CharacteristicId, Manager::MissionCharaPosition,
                               ParameterTotal, SkillType, Manager::MedalId>;
  Feature feature;
  Manager::RewardGroupId group{};
};
std::vector<FarewellShare> FarewellSharesOf(const CharacterInfoBase& character, const FarewellTables& tables);

// Adds up the rewards: the result has one entry for each reward type and id, in the order of first occurrence.
std::vector<Manager::RewardInfo> RewardsOf(std::span<const FarewellShare> shares, const FarewellTables& tables);

}  // namespace Awakened
