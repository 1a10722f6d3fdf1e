/*
 * Collects the phonograph voices among a character's lines, in the order of the lines. With
 * isHasOnly, those that the player doesn't own according to the store are left out.
 */
#include "data/voices/voice_tables.h"

#include "data/data_manager.h"
#include "data/voices/phonograph.h"

namespace Manager {

// ---- characters

using Line = CharacterVoiceTable::Info;

std::vector<PhonographId> CharacterVoiceTable::GetPhonographIdList(CharaId id, bool isHasOnly) const {
  const PhonographVoiceInfo& owned = *Store().phonographVoiceInfo;
  std::vector<PhonographId> ids;
  for (const Line& line : GetList(id))
    if (line.phonograph_id != PhonographId::none && (!isHasOnly || owned.IsVoice(line.phonograph_id)))
      ids.push_back(line.phonograph_id);
  return ids;
}

}  // namespace Manager
