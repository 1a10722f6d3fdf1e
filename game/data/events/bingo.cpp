/*
 * Keeps the state of the player's bingo card in step with the server's replies. Choosing or
 * loading a card builds a new Info and replaces the old one whole, while a draw changes the
 * existing one in place; both share ReadProgress for the members that they have in common.
 */
#include "data/events/bingo.h"

#include "data/master/rows.h"
#include "data/reply.h"

namespace Manager {

static int IntOrMinusOne(const Json& value) { return value.IsNull() ? -1 : value.Int(); }

// Reads the members that a draw can change. All replies have them.
static void ReadProgress(const Json& data, EventBingoInfo::Info& info) {
  info.bingo_card_data = Reply::ToList(data["bingo_card_data"].Items(), [](const Json& panel) {
    return EventBingoInfo::BingoCardData{panel.Int("panel_id"), IntOrMinusOne(panel["panel_num"]),
                                         panel.Bool("selected_flag")};
  });
  info.not_selected_num_count = data.Int("not_selected_num_count");
  info.panel_choose_count = data.Int("remaining_panel_choose_count");
  // Once a reward is known, a later draw can't replace it or set it back to -1. The line rewards
  // below are likewise merged into those already held.
  if (info.acquired_special_reward_id == EventBingoInfo::notAcquired)
    info.acquired_special_reward_id = RewardGroupId(IntOrMinusOne(data["acquired_special_reward_id"]));
  for (const auto& [line, reward] : data["acquired_line_rewards"].Members())
    info.acquired_line_rewards[Reply::ToId<int>(line)] = RewardGroupId(reward.Int());
}

void EventBingoInfo::UpdateBingoInfoAPI(const Json& data, bool isSelect) {
  Info info{.bingo_stage = data.Int("bingo_stage"), .bingo_card_id = data.Int("bingo_card_id")};
  if (!isSelect) info.time_opened_bingo_stage_ids = Reply::ToList(data["time_opened_bingo_stage_ids"]);
  if (info.bingo_stage == EventBingoTable::lastStage) info.cleared_card_count = data.Int("cleared_card_count");
  ReadProgress(data, info);
  for (const Json& card : data["played_bingo_card_history"].Items())
    info.played_bingo_card_history.push_back({card.Int("bingo_stage"), card.Int("bingo_card_id")});
  // Replaced only after everything has been read, so an exception on the way leaves the old card
  // intact.
  currentInfo = std::move(info);
}

void EventBingoInfo::UpdateBingoRollAPI(const Json& data) { ReadProgress(data, currentInfo); }

// With history (1, 10), (2, 20) and card 11 of stage 1 current and its special reward acquired,
// stage 1 gives 10, 11.
std::vector<int> EventBingoInfo::GetClearCardList(int stageId) const {
  std::vector<int> cards =
      ColumnOf(RowsWith(currentInfo.played_bingo_card_history, &BingoCardHistory::bingo_rank_id, stageId),
               &BingoCardHistory::bingo_card_id);
  if (currentInfo.bingo_stage == stageId && currentInfo.acquired_special_reward_id != notAcquired)
    cards.push_back(currentInfo.bingo_card_id);
  return cards;
}

}  // namespace Manager
