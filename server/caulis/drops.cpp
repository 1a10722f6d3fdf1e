/*
 * Draws treasures in two steps, first a group and then an item in it, and tells when a limited one
 * is used up by comparing the counts in Caulis::limitedDrops with its limit.
 */
#include "server/caulis/drops.h"

#include "data/caulis/drop_tables.h"
#include "server/caulis/caulis.h"
#include "server/items/rewards.h"

namespace Server {

RewardInfo DrawTreasure(Call& call, int dropGroup, std::optional<bool> isRare) {
  std::vector<CaulisDropGroup::Info> groups = call.Master<CaulisDropGroup>().GetInfoList(dropGroup);
  // Without isRare every row stays.
  std::erase_if(groups, [&](const auto& row) { return isRare && (row.rarity == CaulisDropGroup::rare) != *isRare; });
  Require(!groups.empty(), "no treasure of this rarity");
  const auto rows = call.Master<CaulisDropItemTable>().GetCaulisDropItemInfos({DrawRow(call, groups).drop_group_id});
  const auto& drop = DrawRow(call, rows);
  // The upper bound is exclusive, hence the + 1.
  return {drop.reward_type, drop.GetId(), call.chance.Int(drop.drop_num_min, drop.drop_num_max + 1)};
}

int KindOf(const CaulisSpeciapDropItemLimitTable::Info& limit) {
  // Type 2 with item 345 gives 2000345. Keys stay distinct while item ids are below a million.
  constexpr int idsOfAType = 1'000'000;
  return idsOfAType * limit.type + limit.item_id;
}

bool IsExhausted(const Call& call, const CaulisSpeciapDropItemLimitTable::Info& limit) {
  const auto& drops = call.State<Caulis>().limitedDrops;
  const int dropped = ValueAt(drops, KindOf(limit)) + ValueAt(drops, limit.no);  // earlier builds counted by number
  const bool isOwned =
      limit.type == int(RewardType::background) && call.State<Collections>().backgrounds.contains(limit.item_id);
  return isOwned || dropped >= limit.drop_limit_num;
}

}  // namespace Server
