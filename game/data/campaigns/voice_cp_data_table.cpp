#include "data/campaigns/voice_cp_data_table.h"

#include "data/items/background_table.h"
#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/voices/voice_tables.h"
#include "util/text.h"

namespace Manager {

static const SheetOf<&DataManager::voiceCpDataTable> voiceCpSheet(178);

VoiceCpDataTable::VoiceCpDataTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    table.push_back(
        {.phonograph_id = row[0], .background_id = row[1], .background_time = row[2].IfFilled(), .card_id = row[3]});
}

const VoiceCpDataTable::Info* VoiceCpDataTable::GetInfo(PhonographId id) const {
  return FindRow(table, &Info::phonograph_id, id);
}

std::string VoiceCpDataTable::GetBackgroundName(PhonographId id) const {
  const Info* voice = GetInfo(id);
  if (!voice) return "";
  const std::string& image = Store().background_table->GetInfo(voice->background_id).image_name;
  if (voice->background_time) return fmt::format("{}_{}", image, *voice->background_time);
  return fmt::format("{}{}", image, Util::GetBGTimeString());
}

CharaId VoiceCpDataTable::GetCharaId(PhonographId id) { return Store().character_voice_table->GetInfo(id).id; }

}  // namespace Manager
