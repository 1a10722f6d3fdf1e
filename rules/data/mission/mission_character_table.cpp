/*
 * Loads the enabled rows of the forms' sheet into a map keyed by id and looks forms up in it by id
 * or by character. The start time is checked at each lookup, not at loading, so a form appears
 * when its time comes without a reload. A lookup of a single form logs a warning when it fails;
 * the lookups of several stay silent.
 */
#include "data/mission/mission_character_table.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "util/debug.h"

namespace Manager {

using Character = MissionCharacterTable::Info;

static const SheetOf<&MasterTables::mission_character_table> missionCharacterSheet(10);

MissionCharacterTable::MissionCharacterTable(const Sheet& sheet) {
  // The numbers are columns of the sheet, not positions in Info: the forging skills come from 23
  // and 24, and columns 1 and 14 aren't read here.
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0],
            {.id = row[0],
             .name = row[2],
             .chara_id = row[3],
             .kuni = row[4],
             .rarity = row[5],
             .param_growth_rate = row[6],
             .position1 = row[7],
             .position2 = row[8],
             .position3 = row[9],
             .favorability = row[10],
             .disaster_leader_skill_id = row[11],
             .disaster_member_skill_id = row[12].Optional(),
             .description = row[13],
             .skill_cam_pos = row[15],
             .skill_cam_size = row[16],
             .skill_magic_circle = row[17],
             .skill_cam_shake = row[18],
             .attack_particle = row[19],
             .adult_flag = row[20].IfPresent(),
             .start_time = row[21].Optional(),
             .small_attack_par = row[22].Optional(),
             .forging_leader_skill_id = row[23].IfPresent(),
             .forging_member_skill_id = row[24].IfPresent()});
}

const Character& MissionCharacterTable::GetInfo(MissionCharaId id) const {
  const Character* info = dict.Find(id);
  const DateTime now = ServerNow();
  // A form counts from the very moment of its start time.
  if (info && info->start_time <= now) return *info;
  constexpr std::string_view pattern = "MM/dd/yyyy HH:mm:ss";
  // Reached both for an unknown id and for a form that has yet to start. In the first case info is
  // null, and OrEmpty supplies a row whose start time can be printed.
  Debug::LogWarningFormat("サーバー時間: {}, キャラIDが有効な時間{}〜", now.ToText(pattern),
                          OrEmpty(info).start_time.ToText(pattern));
  return dict.None();
}

std::vector<Character> MissionCharacterTable::GetInfos(std::span<const MissionCharaId> ids) const {
  std::vector<Character> forms;
  // An unknown form still adds an empty row, so the result has the length and order of ids, and
  // forms[i] belongs to ids[i].
  for (const MissionCharaId id : ids) forms.push_back(GetStarted(dict, id));
  return forms;
}

std::vector<MissionCharaId> MissionCharacterTable::GetInfoList() const { return StartedIds(dict); }

std::vector<int> MissionCharacterTable::GetEnableMissionCharaIds() const {
  std::vector<int> ids;
  for (const MissionCharaId id : GetInfoList()) ids.push_back(int(id));
  return ids;
}

std::vector<Character> MissionCharacterTable::GetCardDatabyCharaId(CharaId id) const {
  return StartedRows(dict, [id](const Character& form) { return form.chara_id == id; });
}

}  // namespace Manager
