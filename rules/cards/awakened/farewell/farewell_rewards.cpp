/*
 * Works out in two stages what a character yields. FarewellSharesOf reads the record and the form,
 * and names a reward group for each feature that counts. RewardsOf then looks up those groups and
 * merges their contents. A share carries only a group id, so both stages must get the same tables.
 */
#include "cards/awakened/farewell/farewell_rewards.h"

#include "data/items/item_tables.h"
#include "data/mission/awakening_tables.h"
#include "data/mission/characteristic_table.h"

namespace Awakened {

using namespace Manager;

std::vector<FarewellShare> FarewellSharesOf(const CharacterInfoBase& character, const FarewellTables& tables) {
  const MissionCharacterBarterTable& barter = tables.barter;
  const Form& form = tables.forms.GetInfo(character.card_id);
  std::vector<FarewellShare> shares{{form.rarity, barter.GetRarityReward(form.rarity)}};

  for (const CharacteristicId id : character.tokusei) {
    const CharacteristicTable::Info& row = tables.characteristics.GetInfo(id);
    shares.push_back({id, barter.GetTokuseiReward(row.rank, int(row.type))});
  }
  // The number counts each aptitude, also one that earns nothing, because it gives the index into
  // acquired_positions and the argument for the reward. Without the second aptitude, the third
  // still has number 3.
  for (int number = 1; const MissionCharaPosition position : AptitudesOf(form)) {
    if (character.acquired_positions.at(number - 1) && std::ranges::count(memberPositions, position))
      shares.push_back({position, barter.GetPositionReward(number, position)});
    ++number;
  }
  shares.push_back({ParameterTotal{TotalOf(character)}, barter.GetParameterReward(character.commu_bonus)});
  using enum SkillType;
  // A skill at level 1 adds no share.
  for (const SkillType type : {DisasterLeader, DisasterMember, ForgingLeader, ForgingMember})
    if (const int level = LevelOf(character, type); level > 1)
      shares.push_back(
          {type, IsLeaderSkill(type) ? barter.GetLeaderSkillReward(level) : barter.GetMemberSkillReward(level)});
  for (const MedalId id : character.acquired_medal_ids) shares.push_back({id, barter.GetMedalReward(id)});
  return shares;
}

std::vector<RewardInfo> RewardsOf(std::span<const FarewellShare> shares, const FarewellTables& tables) {
  std::vector<RewardInfo> totals;
  for (const FarewellShare& share : shares)
    for (const RewardInfo& reward : tables.groups.GetInfo(share.group).info) {
      // Entries of 3 and 5 with the same type and id become one of 8.
      const auto total = std::ranges::find_if(
          totals, [&](const RewardInfo& kept) { return kept.type == reward.type && kept.id == reward.id; });
      if (total == totals.end())
        totals.push_back(reward);
      else
        total->count += reward.count;
    }
  return totals;
}

}  // namespace Awakened
