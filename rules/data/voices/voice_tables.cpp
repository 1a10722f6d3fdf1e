/*
 * Loads the voice lines of characters and cards, grouped by their owner, and the periods in which
 * occasions are in season. Lookups first fetch the owner's group and then filter it by occasion
 * and other fields. Exact lookups return references into the tables; random ones filter into a
 * temporary list and return a copy. The season methods read the server's time anew at each call,
 * so their answers can change between calls.
 */
#include "data/voices/voice_tables.h"

#include "core/random.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "data/voices/voice_type.h"

namespace Manager {

static const SheetOf<&MasterTables::character_voice_table> characterSheet(12);
static const SheetOf<&MasterTables::card_voice_text_table> cardSheet(53);
static const SheetOf<&MasterTables::voice_play_list_date_table> seasonSheet(54);

// Returns a copy because callers pass temporary lists, into which a reference would dangle. The
// upper bound of Int is exclusive: three lines give an index from 0 to 2. The check for an empty
// list must come first, as there is no index to draw.
template <class Info>
static Info OneOf(const std::vector<Info>& lines) {
  return lines.empty() ? Info() : lines[size_t(Random::Shared().Int(0, int(lines.size())))];
}

// ---- characters

using Line = CharacterVoiceTable::Info;

CharacterVoiceTable::CharacterVoiceTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict[row[0]].push_back({row[0], row[2], row[3], row[4], row[5].IfPresent(), row[6].Optional()});
}

std::vector<Line> CharacterVoiceTable::GetList(CharaId id, VoiceType voice_type, bool adult_flag) const {
  return RowsWith(GetList(id), &Line::type, voice_type, &Line::adult_flag, adult_flag);
}

std::vector<Line> CharacterVoiceTable::GetList(VoiceType voice_type) const {
  std::vector<Line> found;
  for (const auto& [id, lines] : dict)
    for (const Line& line : lines)
      if (line.type == voice_type) found.push_back(line);
  return found;
}

Line CharacterVoiceTable::GetInfo(CharaId id, VoiceType voice_type, bool adult_flag) const {
  return OneOf(GetList(id, voice_type, adult_flag));
}

// Shared by GetInfo and IsInfo, so that both agree on which lines exist. The pointer stays valid
// after the call only because GetList(id) returns the table's own vector, not a filtered copy.
static const Line* FindLine(const std::vector<Line>& lines, VoiceType type, int num, bool isAdult) {
  return FindRow(lines, &Line::type, type, &Line::num, num, &Line::adult_flag, isAdult);
}

const Line& CharacterVoiceTable::GetInfo(CharaId id, VoiceType voice_type, int voice_num, bool adult_flag) const {
  return OrEmpty(FindLine(GetList(id), voice_type, voice_num, adult_flag));
}

bool CharacterVoiceTable::IsInfo(CharaId id, VoiceType voice_type, int voice_num, bool adult_flag) const {
  return FindLine(GetList(id), voice_type, voice_num, adult_flag);
}

// The dictionary is keyed by character, so this has to search the lines of one character after
// another; the first match counts.
const Line& CharacterVoiceTable::GetInfo(PhonographId id) const {
  for (const auto& [chara, lines] : dict)
    if (const Line* line = FindRow(lines, &Line::phonograph_id, id)) return *line;
  return OrEmpty<Line>(nullptr);
}

// ---- seasons

VoicePlayListDate::VoicePlayListDate(const Sheet& sheet) {
  // An empty end means that the period never ends: DateTime::Max keeps the comparison in InSeason
  // free of a special case.
  for (const Row& row : sheet.Rows())
    list.push_back({row[0], row[1].Or(DateTime::Max), row[2], row[3], row[4].Optional()});
}

std::vector<VoicePlayListDate::Info> VoicePlayListDate::InSeason() const {
  // The time is taken once, so that all rows are judged at the same moment.
  return RowsWhere(list, [now = ServerNow()](const Info& season) { return season.start <= now && now <= season.end; });
}

std::vector<std::pair<VoiceType, int>> VoicePlayListDate::GetActualVoiceList() const {
  std::vector<std::pair<VoiceType, int>> occasions;
  for (const Info& season : InSeason()) occasions.emplace_back(season.voice_type, season.priority_group_no);
  return occasions;
}

// If periods of one occasion overlap, the first in the list counts, as in GetVoicePriority. For 5
// each call draws again, so a caller that needs the same line twice must keep the number.
int VoicePlayListDate::GetVoiceNum(VoiceType type) const {
  for (const Info& season : InSeason())
    if (season.voice_type == type) return season.type_no == 5 ? Random::Shared().Int(5, 7) : season.type_no;
  return -1;
}

int VoicePlayListDate::GetVoicePriority(VoiceType type) const {
  for (const Info& season : InSeason())
    if (season.voice_type == type) return season.priority_group_no;
  return -1;
}

// ---- cards

CardVoiceTextTable::CardVoiceTextTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict[row[0]].push_back({row[0], row[2], row[3], row[4]});
}

const CardVoiceTextTable::Info& CardVoiceTextTable::GetInfo(CardId id, CardVoiceType card_voice_type) const {
  return FirstWith(GetList(id), &Info::type, card_voice_type);
}

CardVoiceTextTable::Info CardVoiceTextTable::GetInfoRandom(CardId id, CardVoiceType card_voice_type) const {
  // The filtered list lives only for this expression, hence the return by value; a card without
  // such a line gives an empty row.
  return OneOf(RowsWith(GetList(id), &Info::type, card_voice_type));
}

bool CardVoiceTextTable::CardHasVoice(CardId id, CardVoiceType card_voice_type) const {
  return FindRow(GetList(id), &Info::type, card_voice_type);
}

}  // namespace Manager
