/*
 * Collects the possible rewards of a room from its special group, its rank groups and the group of
 * the whole event.
 */
#include "caulis/ordeal/drops.h"

#include "core/contains.h"
#include "data/caulis/caulis_info.h"
#include "data/caulis/drop_tables.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/master/rows.h"

using namespace Manager;

namespace CaulisEvent {

static void AddDrops(std::vector<RewardInfo>& drops, int group) {
  const auto items = Store().caulis_drop_group->GetDropGroupIds(group);
  for (const auto& row : Store().caulis_drop_item->GetCaulisDropItemInfos(items))
    AddIfMissing(drops, {.type = row.reward_type, .id = row.GetId()});
}

static bool IsExhausted(const RewardInfo& reward) {
  return Contains(Store().caulis_info->dungeon_data.limited_special_items.Get(reward.type), reward.id);
}

std::vector<RewardInfo> DropsOf(EventId event, DungeonId room) {
  const auto& groups = Store().caulis_event_dungeon_drop_group->GetInfo(event, room);
  std::vector<RewardInfo> drops, usual;
  AddDrops(drops, groups.caulis_drop_group_id_special);
  // The ranks 1 to 4 and the event's group are gathered apart, so that sorting leaves the special
  // rewards in front. Special 30 with usual 50, 10 and 30 gives 30, 10, 50.
  for (int rank = 1; rank <= 4; ++rank) AddDrops(usual, groups.GetDisasterRankOfDropGroupID(rank));
  AddDrops(usual, Store().caulisEventDataTable->GetInfo(event).caulis_drop_group_id_dungeon);
  for (const RewardInfo& reward : SortedBy(std::move(usual), &RewardInfo::id)) AddIfMissing(drops, reward);
  // Runs last, so the limit applies to special and usual rewards alike.
  std::erase_if(drops, IsExhausted);
  return drops;
}

}  // namespace CaulisEvent
