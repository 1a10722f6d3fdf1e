/*
 * Loads the chapters and the three kinds of character stories from their sheets. The chapters stay
 * one flat list, but card stories, manga and love stories are grouped by character as they are
 * read, in sheet order within each group. Lookups that know the character go straight to its
 * group; those that have only a story id must search through the groups.
 */
#include "data/stories/character_story_tables.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"

namespace Manager::StorySelectData {

static const SheetOf<&MasterTables::chara_scenario_chapter_table> chapterSheet(20);
static const SheetOf<&MasterTables::chara_scenario_table> storySheet(21);
static const SheetOf<&MasterTables::mission_character_manga_table> mangaSheet(22);
static const SheetOf<&MasterTables::love_scenario_table> loveSheet(60);

CharaScenarioChapterTable::CharaScenarioChapterTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    chara_scenario_chapter_list.push_back({.id = row[0], .title = row[2], .chara_id = row[3]});
}

CharaScenarioTable::CharaScenarioTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    chara_scenario_story_list[row[4]].push_back({.id = row[0],
                                                 .num = row[2],
                                                 .sub_title = row[3],
                                                 .chara_id = row[4],
                                                 .cardId = row[5],
                                                 .unlock_val = row[6],
                                                 .rewardGroupid = row[7],
                                                 .event_id = row[8].Optional()});
}

std::vector<CharaScenarioTable::Info> CharaScenarioTable::GetScenarioListByCardId(CharaId chara_id,
                                                                                  CardId card_id) const {
  // Only this character's group is searched, so a card paired with another character's id gives an
  // empty list even if the card has stories.
  return RowsWith(GetScenarioChapterList(chara_id), &Info::cardId, card_id);
}

const CharaScenarioTable::Info& CharaScenarioTable::GetSingleScenario(int id) const {
  return LastInGroups(chara_scenario_story_list, &Info::id, id);
}

MissionCharacterMangaTable::MissionCharacterMangaTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict[row[3]].push_back({.mission_chara_id = row[0],
                            .title = row[2],
                            .chara_id = row[3],
                            .key_value = row[4],
                            .rewardGroupid = row[5]});
}

const MissionCharacterMangaTable::Info& MissionCharacterMangaTable::GetSingleScenario(int id) const {
  // The caller's plain number is converted, since the rows hold the id as a MissionCharaId.
  return LastInGroups(dict, &Info::mission_chara_id, MissionCharaId(id));
}

LoveScenarioTable::LoveScenarioTable(const Sheet& sheet) {
  // The group's key and key_chara_id are read from the same cell. GetSingleScenario relies on this
  // when it goes from a story that it found back to the group.
  for (const Row& row : sheet.EnabledRows())
    love_story_dict[row[3]].push_back({.id = row[0],
                                       .sub_title = row[2],
                                       .key_chara_id = row[3],
                                       .love = row[4],
                                       .reward_group_id = row[5],
                                       .no = row[6]});
}

// Of several with this id: the first of the last character who has one.
const LoveScenarioTable::Info& LoveScenarioTable::GetSingleScenario(int id) const {
  // If no story has the id, this is the character of the empty row. The search below then finds
  // nothing either, so the result is still an empty row.
  const CharaId chara = LastInGroups(love_story_dict, &Info::id, id).key_chara_id;
  return OrEmpty(FindRow(GetScenarioChapterList(chara), &Info::id, id));
}

}  // namespace Manager::StorySelectData
