/*
 * Loads the skills of leaders and members, their effects by level and the computer's characters. A
 * skill's row holds what is the same at all levels, while chances and strengths are in the effect
 * tables, where the inherited GetInfo needs both skill id and level. The two loaders for effects
 * therefore only fill the base class's vector. GetFighter turns a computer's character into the
 * same Fighter that players' characters become, so later code can treat them alike.
 */
#include "data/forging/forging_skill_tables.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::forging_leader_skill_table> leaderSheet(190);
static const SheetOf<&MasterTables::forging_leader_skill_effect_table> leaderEffectSheet(191);
static const SheetOf<&MasterTables::forging_member_skill_table> memberSheet(193);
static const SheetOf<&MasterTables::forging_member_skill_effect_table> memberEffectSheet(194);
static const SheetOf<&MasterTables::forging_npc_character_table> npcSheet(200);

// ---- leaders

ForgingLeaderSkillTable::ForgingLeaderSkillTable(const Sheet& sheet) {
  // Cells without a number become -1 in TurnType and MaxValue, where it means none. The optional
  // fields stay unset instead.
  for (const Row& row : sheet.EnabledRows())
    infos.push_back({.SkillId = row[0],
                     .SkillType = row[2],
                     .TurnType = row[3].TryInt().value_or(-1),
                     .ReferenceType = row[4].TryInt(),
                     .ReferenceParameterId = row[5].TryInt(),
                     .ReflectType = row[6].TryInt(),
                     .ReflectParameterId = row[7].TryInt(),
                     .MaxValue = row[8].TryInt().value_or(-1),
                     .SkillTermsId = row[9],
                     .Description = row[10]});
}

const ForgingLeaderSkillTable::Info* ForgingLeaderSkillTable::GetInfo(int skillId) const {
  // The id is converted because the rows hold it as a ForgingSkillId, not as an int.
  return FindRow(infos, &Info::SkillId, ForgingSkillId(skillId));
}

ForgingLeaderSkillEffectTable::ForgingLeaderSkillEffectTable(const Sheet& sheet) {
  // Values go by position into SkillId, Level, Probability and EffectValue. Column 2, the index
  // given to EnabledRows, is left out.
  for (const Row& row : sheet.EnabledRows(2)) infos.push_back({row[0], row[1], row[3], row[4]});
}

// ---- members

ForgingMemberSkillTable::ForgingMemberSkillTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    infos.push_back({.SkillId = row[0],
                     .SkillType = row[2],
                     .BuffTarget = row[3].TryInt(),
                     .ReferenceType = row[4],
                     .ReferenceParameterId = row[5].TryInt(),
                     .ReflectType = row[6].TryInt(),
                     .ReflectParameterId = row[7].TryInt(),
                     .MaxValue = row[8],
                     .MaxCount = row[9],
                     .SkillTermsId = row[10],
                     .Description = row[11]});
}

const ForgingMemberSkillTable::Info* ForgingMemberSkillTable::GetInfo(int skillId) const {
  // The result points into this table and is null for an unknown id, so callers must check it.
  return FindRow(infos, &Info::SkillId, ForgingSkillId(skillId));
}

ForgingMemberSkillEffectTable::ForgingMemberSkillEffectTable(const Sheet& sheet) {
  // The two columns before the skipped one are the key, skill and level. The last two are
  // EffectValue and AddEffectValue, which have the same type and would be swapped without an error
  // if their order changed.
  for (const Row& row : sheet.EnabledRows(2)) infos.push_back({row[0], row[1], row[3], row[4], row[5], row[6]});
}

// ---- the computer's characters

ForgingNpcCharacterTable::ForgingNpcCharacterTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    infos.push_back({row[0], row[2], row[3], row[4], row[5], row[6], row[7].Lenient()});
}

const ForgingNpcCharacterTable::Info* ForgingNpcCharacterTable::GetInfo(int npcId) const {
  return FindRow(infos, &Info::NpcId, npcId);
}

Forging::Fighter ForgingNpcCharacterTable::GetFighter(int npcId) const {
  // An unknown id yields an empty record and thus a Fighter without a form. Callers should test
  // IsThere, since row is then 0 and not necessarily noRow.
  const Info& npc = OrEmpty(GetInfo(npcId));
  // The NpcId serves as row id, so Team::Find also finds the computer's fighters. The medal isn't
  // set and keeps its default.
  return {.row = npc.NpcId,
          .form = npc.MissionCharaId,
          .parameters = npc.BasicParams,
          .score = npc.Score,
          .leaderSkillLevel = npc.ForgingLeaderSkillLv,
          .memberSkillLevel = npc.ForgingMemberSkillLv,
          .characteristics = npc.AcquiredCharacteristics};
}

}  // namespace Manager
