/*
 * Loads what the magical house needs from three sheets: the rewards for understanding a character,
 * the poses that show the released faces, and the poses during voices. Rewards stay in one list,
 * since they are searched by several columns and filtered by the present time. The two kinds of
 * poses are grouped on loading, by character or by voice, so a request returns a whole group by
 * reference.
 */
#include "data/house/room_tables.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/master/sheet.h"
#include "util/debug.h"

namespace Manager {

static const SheetOf<&MasterTables::room_reward_table> rewards(79);
static const SheetOf<&MasterTables::room_reward_motion_table> faces(80);
static const SheetOf<&MasterTables::mahousha_chara_motion_table> cues(66);

RoomRewardTable::RoomRewardTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    list.push_back({.chara_id = row[2],
                    .type = row[3],
                    .value = row[4],
                    .reward_type = row[5],
                    .reward_value = row[6],
                    .start_time = row[7].Optional(),
                    .end_time = row[8].Optional()});
}

// The time is taken once, when the lambda is made, so that all rows are judged at the same moment.
// Both ends of a period belong to it.
std::vector<RoomRewardTable::Info> RoomRewardTable::GetInfoList(CharaId chara_id) const {
  return RowsWhere(list,
                   [&, now = ServerNow()](const Info& row) { return row.chara_id == chara_id && row.AppliesAt(now); });
}

const RoomRewardTable::Info& RoomRewardTable::GetInfo(CharaId chara_id, RoomRewardType reward_type,
                                                      int reward_value) const {
  // The period isn't checked, so a reward that has ended can still be looked up. A miss gives an
  // empty row; its value is 0, so IsReleasedAt would be true for any count from 0 up. Check the
  // row's other fields before relying on it.
  return OrEmpty(
      FindRow(list, &Info::chara_id, chara_id, &Info::reward_type, reward_type, &Info::reward_value, reward_value));
}

// Only this constructor sets isLoaded. A table made by the default constructor keeps it false,
// which is how GetInfo notices that no sheet has been read.
RoomRewardMotionTable::RoomRewardMotionTable(const Sheet& sheet) : isLoaded(true) {
  for (const Row& row : sheet.EnabledRows())
    dict[row[2]].push_back({.id = row[0],
                            .chara_id = row[2],
                            .no = row[3],
                            .start_time = row[4],
                            .body = row[5],
                            .face = row[6],
                            .tere = row[7],
                            .motion_name = row[8],
                            .adult_flag = row[9].IfPresent()});
}

const std::vector<RoomRewardMotionTable::Info>& RoomRewardMotionTable::GetInfo(CharaId chara_id) const {
  // Tells a table that was never filled from a character who merely has no rows. The error is only
  // logged, and the lookup below still takes place.
  if (!isLoaded) Debug::LogError("多分 RoomRewardMotionTable がまだ入ってない");
  return dict.Get(chara_id);
}

// Groups the poses by the voice's name in column 1, in the order of the sheet. They aren't sorted
// by start_time, so the sheet's order is what callers of GetInfo receive.
MahoushaCharaMotionTable::MahoushaCharaMotionTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(0))
    dict[row[1].As<std::string_view>()].push_back(
        {.start_time = row[2], .face = row[3], .motion = row[4], .tere = row[5]});
}

}  // namespace Manager
