/*
 * Builds the game's tables from one JSON document and answers lookups in them. ClientTables hands
 * each table its section; the keyed ones are filled through AddRow, which refuses duplicates, and
 * read through Row, which gives null for an unknown key. Some getters turn that null into a
 * fallback such as -1, 0 or an empty text; others pass it on, so their callers must check the
 * pointer.
 */
#include "data/april/af2026_data.h"

#include "core/json.h"
#include "util/debug.h"

namespace AF2026 {

using AF2026Util::HelpType;

namespace {

// emplace leaves an existing row alone and reports it, so a second row with the same key stops the
// loading with a JsonError instead of being dropped silently.
template <class K, class V>
void AddRow(std::map<K, V>& table, K key, V row, std::string_view what) {
  if (!table.emplace(key, std::move(row)).second) throw JsonError(fmt::format("{} {} is there twice", what, int(key)));
}

// The pointer leads into the map itself, so it is valid only as long as the table that owns the
// row.
template <class K, class V>
const V* Row(const std::map<K, V>& table, K key) {
  const auto row = table.find(key);
  return row == table.end() ? nullptr : &row->second;
}

// std::map keeps its keys in ascending order, so the last one is the largest; -1 means an empty
// table.
template <class Table>
int LargestKey(const Table& table) {
  return table.empty() ? -1 : int(table.rbegin()->first);
}

}  // namespace

CharacterTable::CharacterTable(const Json& rows) {
  for (const Json& row : rows.Items()) AddRow(characterSkillTypeTable, row.Int("id"), row.Int("skill"), "character");
}
int CharacterTable::GetSkillType(int characterId) const {
  const int* type = Row(characterSkillTypeTable, characterId);
  return type ? *type : -1;
}
// The types are the map's values, not its keys, so each row has to be looked at.
int CharacterTable::GetMaxSkillType() const {
  int largest = -1;
  for (const auto& [id, type] : characterSkillTypeTable) largest = std::max(largest, type);
  return largest;
}

SkillTable::SkillTable(const Json& rows) {
  for (const Json& row : rows.Items()) {
    const int type = row.Int("type");
    AddRow(skillInfoTable, SkillType(type), {type, row.Int("points"), row.Int("value", 0)}, "skill");
  }
}
const SkillInfo* SkillTable::GetSkillInfo(SkillType skillType) const { return Row(skillInfoTable, skillType); }

JewelTable::JewelTable(const Json& rows) {
  for (const Json& row : rows.Items())
    AddRow(jewelInfoTable, row.Int("type"),
           {.jewelType = row.Int("type"),
            .score = row.Int("score"),
            .skillPoint = row.Int("skill_point"),
            .radius = float(row.Number("radius")),
            .isRollable = row.Bool("rollable", false),
            .isSkillDeletable = row.Bool("deletable", false)},
           "jewel");
}
const JewelInfo* JewelTable::GetJewelInfo(JewelType jewelType) const { return Row(jewelInfoTable, jewelType); }
int JewelTable::GetMaxType() const { return LargestKey(jewelInfoTable); }
// Keys come in ascending order, so the last rollable one wins: with 0, 1 and 3 rollable and 5 not,
// the result is 3, while GetMaxType gives 5. Without a rollable jewel it is -1.
int JewelTable::GetSpawnMaxType() const {
  int largest = -1;
  for (const auto& [type, info] : jewelInfoTable)
    if (info.isRollable) largest = type;
  return largest;
}
bool JewelTable::CanDeleteBySkill(JewelType jewelType) const {
  const JewelInfo* info = GetJewelInfo(jewelType);
  return info && info->isSkillDeletable;
}

VoiceTable::VoiceTable(const Json& priorities, const Json& voices) {
  for (const Json& row : priorities.Items())
    AddRow(voicePriorityTable, row.Int("type"), row.Int("priority"), "voice priority");
  for (const Json& row : voices.Items()) {
    const int chara = row.Int("character"), type = row.Int("type");
    // The character's own map is created on first use, so a type must be unique only within one
    // character.
    AddRow(voiceInfoTable[chara], type, {chara, type, row.String("message"), row.String("file"), row.Int("face")},
           "voice");
  }
}
const VoiceInfo* VoiceTable::GetVoiceInfo(int charaId, int type) const {
  const auto* voices = Row(voiceInfoTable, charaId);
  return voices ? Row(*voices, type) : nullptr;
}
std::string VoiceTable::GetVoiceFileName(int charaId, int type) const {
  const VoiceInfo* info = GetVoiceInfo(charaId, type);
  return info ? info->voiceFileName : "";
}
int VoiceTable::GetVoicePriority(int type) const {
  const int* priority = Row(voicePriorityTable, type);
  return priority ? *priority : 0;
}
int VoiceTable::GetVoiceTypeCount(int charaId) const {
  if (const auto* voices = Row(voiceInfoTable, charaId)) return int(voices->size());
  Debug::LogErrorFormat("キャラID {} のボイス情報が見つかりません", charaId);
  return 0;
}

SettingTable::SettingTable(const Json& settings) {
  // The current value serves as the default, so a setting that the data leaves out keeps the value
  // it had.
  const auto read = [&](std::string_view name, float& value) { value = float(settings.Number(name, value)); };
  read("friction", physicsSetting.friction);
  read("bounce", physicsSetting.bounce);
  read("gravity_scale", physicsSetting.gravityScale);
  read("shake_duration", physicsSetting.shakeDuration);
  read("shake_magnitude", physicsSetting.shakeMagnitude);
  read("grace_time", gameGlobalSetting.graceTime);
  read("no_move_voice_interval", gameGlobalSetting.noMoveVoiceInterval);
}

HelpTable::HelpTable(const Json& rows) {
  for (const Json& row : rows.Items()) {
    const int id = row.Int("id");
    // A page with an unknown type is logged and skipped; unlike a duplicate row in the keyed
    // tables, it doesn't stop the loading.
    if (id < int(HelpType::Top) || id > int(HelpType::Skill)) {
      Debug::LogErrorFormat("不正なヘルプタイプのデータが存在します。id: {}", id);
      continue;
    }
    helpLists[HelpType(id)].push_back({row.Int("no"), row.String("image"), row.Bool("forced", false)});
  }
  // The sort is stable, so pages with the same number keep the order of the data.
  for (auto& [type, pages] : helpLists) std::ranges::stable_sort(pages, {}, &HelpInfo::no);
}
const std::vector<HelpInfo>& HelpTable::GetHelpInfoList(HelpType type) const {
  // Static, so that the reference returned for a type without pages stays valid after the call.
  static const std::vector<HelpInfo> none;
  if (const auto* pages = Row(helpLists, type)) return *pages;
  Debug::LogErrorFormat("不正なヘルプタイプが指定されました: {}", int(type));
  return none;
}

ClientTables::ClientTables(const Json& data)
    : Character(data["characters"]),
      Skill(data["skills"]),
      Jewel(data["jewels"]),
      Voice(data["voice_priorities"], data["voices"]),
      Setting(data["settings"]),
      Help(data["help"]) {}

}  // namespace AF2026
