/*
 * Reads three master sheets into lookup tables for an event's stages, cards and line rewards, and
 * keeps the player's current card up to date from JSON replies. The tables are filled in their
 * constructors and afterwards only answer const lookups. The player's state is a single Info:
 * UpdateBingoInfoAPI builds it anew from a full reply, and UpdateBingoRollAPI changes it in place
 * after a draw. Both go through ReadProgress. A full reply has to come before the first draw,
 * because a draw leaves the stage, card id and history as they are.
 */
#include "data/events/bingo.h"

#include "data/master/catalogue.h"
#include "data/master/row_runs.h"
#include "data/master/rows.h"
#include "data/reply.h"

namespace Manager {

static const SheetOf<&MasterTables::eventBingoTable> stageSheet(94);
static const SheetOf<&MasterTables::eventBingoCardTable> cardSheet(95);
static const SheetOf<&MasterTables::eventBingoLineRewardTable> lineSheet(96);

// ---- tables

EventBingoTable::EventBingoTable(const Sheet& sheet) {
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
  // The whole run is filed under the event id of its first row, so the rows of a run must all
  // belong to one event.
  for (const std::vector<Row>& run : RunsOf(sheet)) {
    std::vector<Info> cards;
    for (const Row& row : run)
      cards.push_back({.bingo_stage = row[2],
                       .bingo_card_id = row[3],
                       .card_size = row[4],
                       .card_max_value = row[5],
                       .free_panel_pos = row[6],
                       .special_reward_id = row[7].Optional()});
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
  // Compares only with the last stage added, so cards on stages 1, 1, 2, 2 give 1, 2, but 1, 2, 1
  // would give stage 1 twice. The cards of a stage must therefore stand together in the sheet.
  for (const Info& card : dict.Get(eventId))
    if (card.bingo_stage != (stages.empty() ? 0 : stages.back())) stages.push_back(card.bingo_stage);
  return stages;
}

EventBingoLineRewardTable::EventBingoLineRewardTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) {
    const Info line{.bingo_stage_id = row[2], .bingo_card_id = row[3], .line_id = row[4], .line_reward_id = row[5]};
    const std::tuple key(row[0].As<EventId>(), line.bingo_stage_id, line.bingo_card_id, line.line_id);
    if (!dict.emplace(key, line).second) row[4].Fail("同じIDがあった");
  }
}

EventBingoLineRewardTable::Info EventBingoLineRewardTable::GetBingoLineRewardInfo(EventId eventId, int rank, int cardId,
                                                                                  int lineId) const {
  const auto line = dict.find({eventId, rank, cardId, lineId});
  // Returned by value, since the empty row for a miss is a temporary.
  return line == dict.end() ? Info() : line->second;
}

// ---- the player's card

static int IntOrMinusOne(const Json& value) { return value.IsNull() ? -1 : value.Int(); }

// Reads the members that a draw can change. All replies have them.
static void ReadProgress(const Json& data, EventBingoInfo::Info& info) {
  // The panels are replaced as a whole, so each reply must list the full card. A null panel_num
  // becomes -1.
  info.bingo_card_data = Reply::ToList(data["bingo_card_data"].Items(), [](const Json& panel) {
    return EventBingoInfo::BingoCardData{panel.Int("panel_id"), IntOrMinusOne(panel["panel_num"]),
                                         panel.Bool("selected_flag")};
  });
  info.not_selected_num_count = data.Int("not_selected_num_count");
  info.panel_choose_count = data.Int("remaining_panel_choose_count");
  // Once a special reward is known, later draws on this card leave it alone. A full reply starts
  // from a fresh Info, so there the value is always read.
  if (info.acquired_special_reward_id == EventBingoInfo::notAcquired)
    info.acquired_special_reward_id = RewardGroupId(IntOrMinusOne(data["acquired_special_reward_id"]));
  // Merged into the map, not replaced: lines from earlier draws stay even if a reply lists only
  // new ones. The line ids are JSON member names and have to be converted to int.
  for (const auto& [line, reward] : data["acquired_line_rewards"].Members())
    info.acquired_line_rewards[Reply::ToId<int>(line)] = RewardGroupId(reward.Int());
}

void EventBingoInfo::UpdateBingoInfoAPI(const Json& data, bool isSelect) {
  Info info{.bingo_stage = data.Int("bingo_stage"), .bingo_card_id = data.Int("bingo_card_id")};
  if (!isSelect) info.time_opened_bingo_stage_ids = Reply::ToList(data["time_opened_bingo_stage_ids"]);
  // On the other stages the count stays 0.
  if (info.bingo_stage == lastStage) info.cleared_card_count = data.Int("cleared_card_count");
  ReadProgress(data, info);
  for (const Json& card : data["played_bingo_card_history"].Items())
    info.played_bingo_card_history.push_back({card.Int("bingo_stage"), card.Int("bingo_card_id")});
  // The old state is replaced only after the whole reply has been read.
  currentInfo = std::move(info);
}

void EventBingoInfo::UpdateBingoRollAPI(const Json& data) { ReadProgress(data, currentInfo); }

std::vector<int> EventBingoInfo::GetClearCardList(int stageId) const {
  std::vector<int> cards =
      ColumnOf(RowsWith(currentInfo.played_bingo_card_history, &BingoCardHistory::bingo_rank_id, stageId),
               &BingoCardHistory::bingo_card_id);
  // The history is joined by the current card once its special reward is acquired. With history
  // {1, 4}, {2, 7} and card 8 current on stage 2, stage 2 gives 7, 8 after the reward and just 7
  // before it.
  if (currentInfo.bingo_stage == stageId && currentInfo.acquired_special_reward_id != notAcquired)
    cards.push_back(currentInfo.bingo_card_id);
  return cards;
}

}  // namespace Manager
