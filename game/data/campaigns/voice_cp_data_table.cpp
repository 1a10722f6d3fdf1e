/*
 * Answers which background and which character belong to a campaign voice, by joining its row with
 * other tables of the store.
 */
#include "data/campaigns/voice_cp_data_table.h"

#include "data/data_manager.h"
#include "data/items/background_table.h"
#include "data/player/story_texts.h"
#include "data/voices/voice_tables.h"

namespace Manager {

std::string VoiceCpDataTable::GetBackgroundName(PhonographId id) const {
  const Info* voice = GetInfo(id);
  if (!voice) return "";
  const std::string& image = Store().background_table->GetInfo(voice->background_id).image_name;
  // A time set for the voice is joined with an underscore; otherwise the suffix is whatever
  // Util::GetBGTimeString returns.
  if (voice->background_time) return fmt::format("{}_{}", image, *voice->background_time);
  return fmt::format("{}{}", image, Util::GetBGTimeString());
}

CharaId VoiceCpDataTable::GetCharaId(PhonographId id) { return Store().character_voice_table->GetInfo(id).id; }

}  // namespace Manager
