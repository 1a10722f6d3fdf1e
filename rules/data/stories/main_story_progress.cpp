/*
 * Fills records of the main story from the server's data and one master sheet: the compensation,
 * the key experience by id, and the texts to share by part. The receive info works on two lists of
 * part ids, and a part can enter the received list only when it is in the read list.
 */
#include "data/stories/main_story_progress.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/reply.h"

namespace Manager {

using namespace StorySelectData;

static const SheetOf<&MasterTables::main_scenario_share_reward_table> shareSheet(130);

MainScenarioCompensationInfo::MainScenarioCompensationInfo(const Json& compensation)
    : event_key_num(compensation.Int("event_key_num", 0)), free_mana_num(compensation.Int("free_mana_num", 0)) {}

// ---- key experience

MainScenarioExp::MainScenarioExp(const Json& user) {
  // An entry without a key_exp_id is filed under 0, and for a repeated id the last entry counts.
  for (const Json& entry : Reply::ItemsOf(user, "main_scenario_exp"))
    dic[entry.Int("key_exp_id", 0)] = entry.Int("user_exp", 0);
}

// -1 tells an id that the reply didn't contain from one whose experience is 0.
int MainScenarioExp::GetExp(int id) const { return dic.contains(id) ? dic.at(id) : -1; }

// ---- sharing

MainScenarioShareRewardTable::MainScenarioShareRewardTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(1, &Cell::Optional)) {
    const MainScenarioShareRewardId id = row[0].Optional();
    // The first row with an id counts; later ones are dropped.
    if (FindRow(list, &Info::id, id)) continue;
    list.push_back({.id = id,
                    .part_id = row[2].Optional(),
                    .message = row[3].Optional(),
                    .image = row[4].Optional(),
                    .reward_group_id = row[5].Optional()});
  }
}

const MainScenarioShareRewardTable::Info& MainScenarioShareRewardTable::GetInfo_PartID(float part_id) const {
  return OrEmpty(FindRow(list, &Info::part_id, part_id));
}

void MainScenarioShareRewardReceiveInfo::UpdateReceiveInfo(float part_id) {
  // A part that isn't read yet is ignored, and receiving the same part twice leaves one entry.
  if (HasReadAll_PartId(part_id)) AddIfMissing(receivePartIdList, part_id);
}

bool MainScenarioShareRewardReceiveInfo::HasReadAll_PartId(float part_id) const {
  return Contains(readPartIdList, part_id);
}
bool MainScenarioShareRewardReceiveInfo::HasReceive_PartId(float part_id) const {
  return Contains(receivePartIdList, part_id);
}

}  // namespace Manager
