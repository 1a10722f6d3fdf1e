/*
 * Loads seven sheets about foods, notes, voices, motions and talk into one table class each. Six
 * of them keep a flat list of rows in sheet order, and their list lookups filter it and sort the
 * result by id, so callers get a list of their own. The motions are instead grouped by voice name
 * while loading, and a lookup returns the stored list itself. Nothing is cached between calls:
 * every filtered lookup goes through the rows again.
 */
#include "data/events/story_rally/dining_hall_tables.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "util/debug.h"

namespace Manager {

static const SheetOf<&MasterTables::eventStoryRallyFoodTable> foodSheet(257);
static const SheetOf<&MasterTables::eventStoryRallyFoodCommentTable> commentSheet(258);
static const SheetOf<&MasterTables::eventStoryRallyCookingCharaSelectVoiceTable> greetingSheet(264);
static const SheetOf<&MasterTables::eventStoryRallyCookingVoiceTable> voiceSheet(265);
static const SheetOf<&MasterTables::eventStoryRallyCookingMotionTable> motionSheet(266);
static const SheetOf<&MasterTables::eventStoryRallyCookingFoodTalkTable> talkSheet(267);
static const SheetOf<&MasterTables::eventStoryRallyCookingAmbientVoiceTable> ambientSheet(268);

// ---- foods

using Foods = EventStoryRallyFoodTable;

Foods::EventStoryRallyFoodTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(1))
    rows.push_back({.food_id = row[0],
                    .food_name = row[2],
                    .food_name_sage_book = row[3],
                    .event_id = row[4],
                    .comment = row[5],
                    .cost_count = row[6],
                    .cooking_character_ids = row[7].Each<int>()});
}

// The pointer leads into rows, so it mustn't outlive the table.
const Foods::Info* Foods::GetInfo(int foodId) const { return FindRow(rows, &Info::food_id, foodId); }

std::vector<Foods::Info> Foods::GetInfosByEventId(EventId eventId) const {
  // Sorts only the rows found; the table itself stays in sheet order.
  return SortedBy(RowsWith(rows, &Info::event_id, eventId), &Info::food_id);
}

using FoodComments = EventStoryRallyFoodCommentTable;

FoodComments::EventStoryRallyFoodCommentTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(1))
    rows.push_back({.comment_id = row[0], .food_id = row[2], .select_area_no = row[3], .select_comment = row[4]});
}

std::vector<FoodComments::Info> FoodComments::GetOptions(int foodId, int selectAreaNo) const {
  // Both the food and the place must match, since the same food has separate options for each
  // place on the page.
  return SortedBy(RowsWith(rows, &Info::food_id, foodId, &Info::select_area_no, selectAreaNo), &Info::comment_id);
}

// ---- voices

using Greetings = EventStoryRallyCookingCharaSelectVoiceTable;

Greetings::EventStoryRallyCookingCharaSelectVoiceTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(1))
    rows.push_back(
        {.id = row[0], .event_id = row[2], .character_id = row[3], .voice_name = row[4], .voice_text = row[5]});
}

std::vector<Greetings::Info> Greetings::GetInfos(EventId eventId, int characterId) const {
  // Filters by event as well as character, so lines that a character has for another event stay
  // out.
  return SortedBy(RowsWith(rows, &Info::event_id, eventId, &Info::character_id, characterId), &Info::id);
}

using Voices = EventStoryRallyCookingVoiceTable;

Voices::EventStoryRallyCookingVoiceTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(1)) {
    // A voice without foods could never be found by GetInfos, which looks for the food in
    // food_ids. It is logged with its id and left out, and loading goes on with the next row.
    if (row[3].IsEmpty()) {
      Debug::LogErrorFormat("food_idsが未指定のためスキップします。id: {}", int(row[0]));
      continue;
    }
    rows.push_back({.id = row[0],
                    .character_id = row[2],
                    .food_ids = row[3].Each<int>(),
                    .voice_type = row[4],
                    .voice_name = row[5],
                    .voice_text = row[6]});
  }
}

std::vector<Voices::Info> Voices::GetInfos(int characterId, int foodId, CookingVoiceType voiceType) const {
  const auto isWanted = [&](const Info& voice) {
    // One voice can serve several foods, so the food is searched for in a list instead of being
    // compared with a field. A voice with the food_ids 3 and 5 is found for food 5 but not for
    // food 4, and only if cook and voice type match too.
    return voice.character_id == characterId && voice.voice_type == voiceType && Contains(voice.food_ids, foodId);
  };
  return SortedBy(RowsWhere(rows, isWanted), &Info::id);
}

EventStoryRallyCookingMotionTable::EventStoryRallyCookingMotionTable(const Sheet& sheet) {
  // The key is the voice name in column 1, and the first row of a voice creates its list. Rows are
  // appended as they come and never sorted by start_time_ms, so the order in the sheet is the
  // order that callers see.
  for (const Row& row : sheet.LenientRows(0))
    dict[row[1].As<std::string_view>()].push_back(
        {.start_time_ms = row[2], .face = row[3], .motion = row[4], .tere = row[5]});
}

using Talks = EventStoryRallyCookingFoodTalkTable;

Talks::EventStoryRallyCookingFoodTalkTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(1))
    rows.push_back({.id = row[0], .food_id = row[2], .character_id = row[3], .comment = row[4]});
}

std::vector<Talks::Info> Talks::GetInfos(int foodId) const {
  // The result mixes the lines of all characters for this food; character_id tells whose line each
  // one is.
  return SortedBy(RowsWith(rows, &Info::food_id, foodId), &Info::id);
}

using Ambience = EventStoryRallyCookingAmbientVoiceTable;

Ambience::EventStoryRallyCookingAmbientVoiceTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(1))
    rows.push_back({.id = row[0],
                    .event_id = row[2],
                    .voice_name = row[3],
                    .exclude_count = row[4],
                    .interval_min_ms = row[5],
                    .interval_max_ms = row[6]});
}

std::vector<Ambience::Info> Ambience::GetInfos(EventId eventId) const {
  // Returns every voice of the event. exclude_count and the two intervals are only passed along
  // here; drawing a voice and waiting are left to the caller.
  return SortedBy(RowsWith(rows, &Info::event_id, eventId), &Info::id);
}

}  // namespace Manager
