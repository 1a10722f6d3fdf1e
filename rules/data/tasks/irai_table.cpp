/*
 * Loads the tasks and works out what isn't stored in a single cell: the key of a task, the reward
 * in force at the moment, and the parts of a parent task.
 */
#include "data/tasks/irai_table.h"

#include "data/master/catalogue.h"
#include "data/master/server_now.h"

namespace Manager {

static const SheetOf<&MasterTables::irai_table> iraiSheet(45);

IraiTable::IraiTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(2)) {
    // Cells 12 and 3 give "12#3"; the separator keeps them apart from 1 and 23.
    const std::string id = fmt::format("{}#{}", std::string_view(row[0]), std::string_view(row[1]));
    dict.Add(id, {.unique_id = id,
                  .title = row[3],
                  .description = row[4],
                  .complete_count = row[8].Or(1),
                  .value = row[7].Or(-1),
                  .value2 = row[17].Optional(),
                  .tab = row[5],
                  .type = row[6],
                  ._reward_group_id = row[9],
                  .after_reward_group_id = row[15].Optional(),
                  .change_time = row[14].Or(DateTime::Max),
                  .finish = row[11].Or(DateTime::Max),
                  .parent_id = row[16].Optional(),
                  .cp_id = row[18].Optional(),
                  .voicecp_phase_id = row[19].Optional()});
  }
}

RewardGroupId IraiTable::Info::reward_group_id() const {
  // At change_time itself the second reward already applies. A task without a change_time got
  // DateTime::Max, so it keeps the first.
  return ServerNow() < change_time ? _reward_group_id : after_reward_group_id;
}

std::vector<std::string> IraiTable::GetChildTaskInfoList(int parent_id) const {
  std::vector<std::string> ids;
  // The parent shares its parent_id with its parts, so only its type keeps it out.
  for (const auto& [id, info] : dict)
    if (info.parent_id == parent_id && info.type != IraiType::parent_task) ids.push_back(id);
  return ids;
}

}  // namespace Manager
