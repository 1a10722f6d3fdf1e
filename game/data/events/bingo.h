// The player's bingo card, and the cards that they have cleared.
#pragma once

#include "data/events/bingo_tables.h"

class Json;

namespace Manager {

class EventBingoInfo {
 public:
  static constexpr RewardGroupId notAcquired{-1};

  struct BingoCardData {
    int panel_id = 0;
    int panel_num = -1;  // -1: it has no number
    bool selected_flag = false;
  };
  struct BingoCardHistory {
    int bingo_rank_id = 0, bingo_card_id = 0;  // a cleared card, and its stage (despite the name)
  };
  struct Info {
    std::vector<int> time_opened_bingo_stage_ids;  // the stages whose date has come since the player was last told
    int bingo_stage = 0, bingo_card_id = 0;
    std::vector<BingoCardData> bingo_card_data;
    int not_selected_num_count = 0;  // the numbers that can still be drawn
    int panel_choose_count = 0;      // how many squares the player may still choose
    RewardGroupId acquired_special_reward_id = notAcquired;
    OrderedMap<int, RewardGroupId> acquired_line_rewards;  // by line
    std::vector<BingoCardHistory> played_bingo_card_history;
    int cleared_card_count = 0;  // how often the last stage's card was cleared; 0 on other stages
  };

  const Info& GetCurrentInfo() const { return currentInfo; }
  // isSelect: this is the reply to choosing a card, which lacks time_opened_bingo_stage_ids.
  void UpdateBingoInfoAPI(const Json& data, bool isSelect);
  void UpdateBingoRollAPI(const Json& data);
  std::vector<int> GetClearCardList(int stageId) const;

 private:
  Info currentInfo;
};

}  // namespace Manager
