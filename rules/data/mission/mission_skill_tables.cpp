/*
 * Holds four lookup tables, each filled by its constructor from a sheet of its own. Names and
 * effects have several rows for a skill: names lie in one list for each skill, effects in lists by
 * skill and then by level. Staging and medals have one row for each id.
 */
#include "data/mission/mission_skill_tables.h"

#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

using StorySelectData::MissionSkillTable;

static const SheetOf<&MasterTables::mission_skill_table> skillSheet(43);
static const SheetOf<&MasterTables::mission_skill_effect_table> effectSheet(49);
static const SheetOf<&MasterTables::medal_table> medalSheet(108);
static const SheetOf<&MasterTables::mission_skill_effect_add_option> stagingSheet(112);

// ---- names and descriptions

MissionSkillTable::MissionSkillTable(const Sheet& sheet) {
  // Info is filled by position, so its members must stay in the order of these columns.
  for (const Row& row : sheet.EnabledRows()) dict[row[0]].push_back({row[0], row[2], row[3], row[4], row[5], row[6]});
}

int MissionSkillTable::GetMaxLevel(MissionSkillId id) const {
  int highest = 0;
  // Takes the highest level, not the number of rows, so gaps and order don't matter: levels 1, 4
  // and 2 give 4. A skill without rows gives 0.
  for (const Info& skill : dict.Get(id)) highest = std::max(highest, skill.level);
  return highest;
}

// ---- effects

MissionSkillEffectTable::MissionSkillEffectTable(const Sheet& sheet) {
  // Rows with the same skill and level add up to one list of effects. Where -1 stands in for a
  // missing value, it stays distinct from 0, which as effect_code means all parameters.
  for (const Row& row : sheet.EnabledRows())
    dict[row[2]][row[3]].push_back({.id = row[2],
                                    .level = row[3],
                                    .probability = row[4].Optional(),
                                    .effect_type = row[5].Or(-1),
                                    .effect_code = row[6].Or(-1),
                                    .on_off = row[7].Optional(),
                                    .effect_value = row[8].Or(-1.0f),
                                    .target = row[9].Or(-1),
                                    .key_contry = row[10],
                                    .key_position = row[11],
                                    .key_characteristic_type = row[12],
                                    .key_characteristic = row[13],
                                    .key_character = row[14],
                                    .key_weather = row[15],
                                    .key_place = row[16],
                                    .limit_num = row[17].Optional()});
}

const std::vector<MissionSkillEffectTable::Info>& MissionSkillEffectTable::GetSkillinfoByLevelt(MissionSkillId id,
                                                                                                int level) const {
  const auto& levels = dict.Get(id);
  // The test for an empty map must come before begin(), which would have no element to refer to. A
  // skill with only level 1, asked for level 4, gives the effects of level 1.
  return levels.contains(level) || levels.empty() ? levels.Get(level) : levels.begin()->second;
}

const MissionSkillEffectTable::Info& MissionSkillEffectTable::GetSkillInfoByLevel(MissionSkillId id, int level) const {
  // The level is compared again because the list may be the fallback to the first level, whose
  // rows must not pass for the requested one.
  return FirstWith(GetSkillinfoByLevelt(id, level), &Info::level, level);
}

// ---- staging

MissionSkillEffectAddOptionTable::MissionSkillEffectAddOptionTable(const Sheet& sheet) {
  // Column 1 holds data in this sheet. The last cell counts as true with any content, even "0".
  for (const Row& row : sheet.Rows())
    AddOnce(dict, row[0].Optional(), {row[0].Optional(), row[1].Optional(), row[2], row[3], !row[4].IsEmpty()});
}

bool MissionSkillEffectAddOptionTable::TryGetSkillEffectOverride(MissionCharaId id, Info& info) const {
  // Overwrites info in either case, so a variable used for several forms keeps nothing from the
  // one before.
  info = dict.Get(id);
  return dict.contains(id);
}

MedalTable::MedalTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows()) AddOnce(dic, row[0], {row[0], row[2], row[3], row[4], row[5], row[6]});
}

}  // namespace Manager
