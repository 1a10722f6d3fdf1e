/*
 * Loads two voice sheets: one tells who speaks a phonograph voice, the other what it is called.
 */
#include "data/cards/voice_tables.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&DataManager::character_voice_table> characterSheet(12);
static const SheetOf<&DataManager::phonographVoiceTable> phonographSheet(97);

CharacterVoiceTable::CharacterVoiceTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) lines.push_back({.id = row[0], .phonograph_id = row[6].Optional()});
}

const CharacterVoiceTable::Info& CharacterVoiceTable::GetInfo(PhonographId id) const {
  // Lines are searched by voice, not by their own id, which is the speaker's; the first match
  // counts.
  return FirstWith(lines, &Info::phonograph_id, id);
}

PhonographVoiceTable::PhonographVoiceTable(const Sheet& sheet) {
  // If an id occurs twice, the later row replaces the earlier.
  for (const Row& row : sheet.EnabledRows()) dict[row[0]] = {.name = row[6]};
}

const PhonographVoiceTable::Info& PhonographVoiceTable::GetInfo(PhonographId id) const {
  if (!dict.contains(id)) Debug::LogWarningFormat("PhonographVoiceTable NoKey : {}", int(id));
  return dict.Get(id);
}

}  // namespace Manager
