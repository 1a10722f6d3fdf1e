/*
 * Turns two sheets into lookup tables: the phonograph's voices by id, and for each character the
 * line that plays by default. The constructors read the rows by column number and fill the
 * dictionaries; after that the tables are only read. Filtering a list by tab and time drops
 * unknown ids, while fetching rows logs them and goes on.
 */
#include "data/voices/phonograph_tables.h"

#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "util/debug.h"

namespace Manager {

static const SheetOf<&MasterTables::phonographVoiceTable> voiceSheet(97);
static const SheetOf<&MasterTables::phonographDefaultVoiceTable> defaultSheet(98);

// ---- the voices

PhonographVoiceTable::PhonographVoiceTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict[row[0]] = {.tab = row[2],
                    .sell_type = row[3],
                    .release_year = row[4],
                    .icon = row[5].Optional(),
                    .name = row[6],
                    .ticket_count = row[7].Optional(),
                    .start_time = row[8]};
}

const PhonographVoiceTable::Info& PhonographVoiceTable::GetInfo(PhonographId phonograph_id) const {
  if (!dict.contains(phonograph_id)) Debug::LogWarningFormat("PhonographVoiceTable NoKey : {}", int(phonograph_id));
  return dict.Get(phonograph_id);
}

std::vector<PhonographId> PhonographVoiceTable::GetIdList(const std::vector<PhonographId>& list, int tab,
                                                          DateTime accessTime) const {
  return RowsWhere(list, [&](PhonographId id) {
    // Find gives null for an id without a row, so such ids drop out here without the warning that
    // GetInfo logs. A voice shows from the very moment of its start_time.
    const Info* voice = dict.Find(id);
    return voice && voice->tab == tab && voice->start_time <= accessTime;
  });
}

std::vector<PhonographVoiceTable::Info> PhonographVoiceTable::GetInfoList(const std::vector<PhonographId>& list) const {
  std::vector<Info> voices;
  // The result has one row for each id, in the same order; an unknown id yields an empty row, so
  // positions still match the list.
  for (const PhonographId id : list) voices.push_back(GetInfo(id));
  return voices;
}

// Each row holds the name of a voice file: "voice_5_1_2" is line 2 of character 5 for occasion 1.
PhonographDefaultVoiceTable::PhonographDefaultVoiceTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(0)) {
    const std::string_view name = row[1];
    // Part 0, the prefix, isn't checked. A missing part and one that is no number both end in
    // Fail, which must not return, since the lambda has no value to give after it.
    const auto number = [&, parts = Strings::Split(name, "_")](size_t part) {
      if (part < parts.size())
        if (const auto value = Strings::ToInt(parts[part])) return *value;
      row[1].Fail(fmt::format("\"{}\" is no name of a voice", name));
    };
    dict[CharaId(number(1))] = {VoiceType(number(2)), number(3), std::string(name)};
  }
}

}  // namespace Manager
