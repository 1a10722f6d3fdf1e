/*
 * Loads the stages, cards and line rewards of the bingo event from three master sheets and answers
 * lookups on them. Stages are kept by event and stage, cards as one list for each event, and line
 * rewards under a combined key of event, stage, card and line. The constructors do all the
 * filling, and the lookups change nothing.
 */
#include "data/events/bingo_tables.h"

#include "data/master/catalogue.h"
#include "data/master/row_runs.h"
#include "data/master/rows.h"

namespace Manager {

static const SheetOf<&MasterTables::eventBingoTable> stageSheet(94);
static const SheetOf<&MasterTables::eventBingoCardTable> cardSheet(95);
static const SheetOf<&MasterTables::eventBingoLineRewardTable> lineSheet(96);

EventBingoTable::EventBingoTable(const Sheet& sheet) {
  // Column 0 selects the event and column 2 the stage in it, so events can use the same stage
  // numbers.
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict[row[0]], row[2],
            {.bingo_stage = row[2],
             .next_stage_card_count = row[3].Optional(),
             .bingo_open_date = row[4],
             .bingo_close_date = row[5],
             .cost_item_id = row[6],
             .cost_item_num = row[7],
             .panel_choose_item_num = row[8].Optional(),
             .panel_choose_limit = row[9].Optional(),
             .comp_flag = row[10]});
}

EventBingoCardTable::EventBingoCardTable(const Sheet& sheet) {
  for (const std::vector<Row>& run : RunsOf(sheet)) {
    std::vector<Info> cards;
    for (const Row& row : run)
      cards.push_back({.bingo_stage = row[2],
                       .bingo_card_id = row[3],
                       .card_size = row[4],
                       .card_max_value = row[5],
                       .free_panel_pos = row[6],
                       .special_reward_id = row[7].Optional()});
    // The first row supplies the event id for all cards of the run.
    AddOnce(dict, run.front()[0], std::move(cards));
  }
}

const EventBingoCardTable::Info& EventBingoCardTable::GetBingoInfo(EventId eventId, int rank, int cardId) const {
  return OrEmpty(FindRow(dict.Get(eventId), &Info::bingo_stage, rank, &Info::bingo_card_id, cardId));
}

std::vector<EventBingoCardTable::Info> EventBingoCardTable::GetBingoCardInfoList(EventId eventId, int rank) const {
  return RowsWith(dict.Get(eventId), &Info::bingo_stage, rank);
}

std::vector<int> EventBingoCardTable::GetBingoStageIdList(EventId eventId) const {
  std::vector<int> stages;
  // A stage is added when it differs from the one added before. The 0 stands in for an empty list,
  // so a leading stage 0 would be left out.
  for (const Info& card : dict.Get(eventId))
    if (card.bingo_stage != (stages.empty() ? 0 : stages.back())) stages.push_back(card.bingo_stage);
  return stages;
}

EventBingoLineRewardTable::EventBingoLineRewardTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) {
    const Info line{.bingo_stage_id = row[2], .bingo_card_id = row[3], .line_id = row[4], .line_reward_id = row[5]};
    const std::tuple key(row[0].As<EventId>(), line.bingo_stage_id, line.bingo_card_id, line.line_id);
    // emplace keeps the row that is already there and reports the repeated key, which is then
    // raised on the line id's cell.
    if (!dict.emplace(key, line).second) row[4].Fail("同じIDがあった");
  }
}

EventBingoLineRewardTable::Info EventBingoLineRewardTable::GetBingoLineRewardInfo(EventId eventId, int rank, int cardId,
                                                                                  int lineId) const {
  const auto line = dict.find({eventId, rank, cardId, lineId});
  // A copy, because the empty row does not outlive this call.
  return line == dict.end() ? Info() : line->second;
}

}  // namespace Manager
