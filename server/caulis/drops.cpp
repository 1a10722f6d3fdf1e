#include "server/caulis/drops.h"

#include "data/caulis/drop_tables.h"

namespace Server {

RewardInfo DrawTreasure(Call& call, int dropGroup, std::optional<bool> isRare) {
  std::vector<CaulisDropGroup::Info> groups = call.Master<CaulisDropGroup>().GetInfos();
  std::erase_if(groups, [&](const auto& row) {
    return row.caulis_drop_group_id != dropGroup || (isRare && (row.rarity == CaulisDropGroup::rare) != *isRare);
  });
  Require(!groups.empty(), "no treasure of this rarity");
  const auto rows =
      call.Master<CaulisDropItemTable>().GetCaulisDropItemInfos({groups[DrawByRate(call, groups)].drop_group_id});
  const auto& drop = rows[DrawByRate(call, rows)];
  return {drop.reward_type, drop.GetId(), call.chance.Int(drop.drop_num_min, drop.drop_num_max + 1)};
}

}  // namespace Server
