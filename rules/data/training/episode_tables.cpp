/*
 * Loads the turns and episodes of training runs from their sheets, and answers searches among
 * them. Episodes and the scenarios of cards are kept as one record per id, while conditions, turns
 * and the extra weights of partner cards are lists under a shared key, in the order of the sheet.
 * The searches by character and event go through one common filter and return copies. Nothing here
 * decides whether an episode plays; the tables only hold the data for it.
 */
#include "data/training/episode_tables.h"

#include "core/contains.h"
#include "data/master/catalogue.h"

namespace Manager::IkuseiData {

using Ikusei::EpisodeType;

static const SheetOf<&MasterTables::iku_scenario_table> scenarioSheet(31);
static const SheetOf<&MasterTables::iku_key_table> keySheet(32);
static const SheetOf<&MasterTables::iku_epi_table> episodeSheet(33);
static const SheetOf<&MasterTables::iku_turn_table> turnSheet(35);
static const SheetOf<&MasterTables::card_sub_epi_table> episodeCardSheet(36);

IkuEpiTable::IkuEpiTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0],
            {.id = row[0],
             .lottery_rate = row[2],
             .frame = row[3].Or(IkuEpiFrame::all),
             .open_turn = row[4],
             .close_turn = row[5],
             .limit_num = row[6],
             .get_cold = row[7],
             .key_partID = row[8],
             .key_resin = row[9],
             .key_groupID = row[10],
             .title = row[11],
             .type = row[12],
             .chara_id = row[13].Optional(),
             .event_id = row[14].Optional(),
             .order = row[15].Optional()});
}

// Goes through all episodes, in the order of the map, so the cost grows with the whole table and
// not with the number of hits. The result holds copies, which the caller may sort or change
// without touching the table.
std::vector<IkuEpiTable::Info> IkuEpiTable::Where(const std::function<bool(const Info&)>& isWanted) const {
  std::vector<Info> list;
  for (const auto& [id, info] : dict)
    if (isWanted(info)) list.push_back(info);
  return list;
}

std::vector<IkuEpiTable::Info> IkuEpiTable::GetInfoList(CharaId id) const {
  return Where([id](const Info& info) { return info.chara_id == id; });
}

std::vector<IkuEpiTable::Info> IkuEpiTable::GetInfoListByEventId(EventId id) const {
  return Where([id](const Info& info) { return info.event_id == id; });
}

// The check for `none` comes first, so that episodes without an event are never taken for episodes
// of an event called `none`.
bool IkuEpiTable::HasEpiByEventId(EventId id, EpisodeType epiType) const {
  return id != EventId::none && std::ranges::count(GetInfoListByEventId(id), epiType, &Info::type) > 0;
}

IkuKeyTable::IkuKeyTable(const Sheet& sheet) {
  // Rows with the same group id in column 2 end up in one list. In each row, the entries of code,
  // value_min and value_max belong together by index, so the three cells need equal lengths.
  for (const Row& row : sheet.EnabledRows())
    dict[row[2]].push_back({.id = row[2],
                            .target = row[3],
                            .param_type = row[4],
                            .code = row[5],
                            .value_min = row[6],
                            .value_max = row[7]});
}

IkuTurnTable::IkuTurnTable(const Sheet& sheet) {
  // The turns of a part stay in the order of their rows; turn_No is stored but doesn't sort them.
  for (const Row& row : sheet.EnabledRows())
    dict[row[2]].push_back(
        {.id = row[2], .turn_No = row[3], .turn_bg = row[4], .command = row[5], .sub_command = row[6]});
}

IkuScenarioTable::IkuScenarioTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0],
            {.id = row[0],
             .main_epi_array = row[2],
             .sub_epi_array = row[3],
             .sub_epi_prob = row[4],
             .spot_sub_epi_prob = row[5]});
}

// Searches card by card, since no index leads from an episode back to its card. Main and sub
// episodes both count; an episode that no card lists gives `none`.
CardId IkuScenarioTable::GetCardIdByEpiId(IkuEpiId id) const {
  for (const auto& [card, info] : dict)
    if (Contains(info.main_epi_array, id) || Contains(info.sub_epi_array, id)) return card;
  return CardId::none;
}

CardSubEpiTable::CardSubEpiTable(const Sheet& sheet) {
  // The key is the partner card, and one card can raise the weights of several episodes.
  for (const Row& row : sheet.EnabledRows())
    dict[row[2]].push_back({.id = row[2], .epi_id = row[3], .lottery_rate = row[4]});
}

}  // namespace Manager::IkuseiData
