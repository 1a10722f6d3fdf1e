// The bingo event: on each stage the player chooses a card and draws numbers. Each line gives a reward, and the card a
// special one. A lookup that misses returns an empty row.
#pragma once

#include <map>

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Json;
class Sheet;

namespace Manager {

class EventBingoTable {
 public:
  struct Info {
    int bingo_stage = 0;
    int next_stage_card_count = 0;
    DateTime bingo_open_date, bingo_close_date;
    ItemID cost_item_id{};
    int cost_item_num = 0;
    int panel_choose_item_num = 0, panel_choose_limit = 0;
    bool comp_flag = false;
  };

  EventBingoTable() = default;
  explicit EventBingoTable(const Sheet& sheet);
  const Info& GetBingoInfo(EventId eventId, int rankId) const { return dict.Get(eventId).Get(rankId); }

 private:
  OrderedMap<EventId, OrderedMap<int, Info>> dict;
};

class EventBingoCardTable {
 public:
  struct Info {
    int bingo_stage = 0, bingo_card_id = 0;
    int card_size = 0, card_max_value = 0;
    std::vector<int> free_panel_pos;
    RewardGroupId special_reward_id{};
  };

  EventBingoCardTable() = default;
  explicit EventBingoCardTable(const Sheet& sheet);
  const Info& GetBingoInfo(EventId eventId, int rank, int cardId) const;
  std::vector<Info> GetBingoCardInfoList(EventId eventId, int rank) const;
  std::vector<int> GetBingoStageIdList(EventId eventId) const;  // one for each run of cards

 private:
  OrderedMap<EventId, std::vector<Info>> dict;
};

class EventBingoLineRewardTable {
 public:
  struct Info {
    int bingo_stage_id = 0, bingo_card_id = 0, line_id = 0;
    RewardGroupId line_reward_id{};
  };

  EventBingoLineRewardTable() = default;
  explicit EventBingoLineRewardTable(const Sheet& sheet);
  Info GetBingoLineRewardInfo(EventId eventId, int rank, int cardId, int lineId) const;

 private:
  std::map<std::tuple<EventId, int, int, int>, Info> dict;
};

class EventBingoInfo {
 public:
  static constexpr RewardGroupId notAcquired{-1};
  static constexpr int lastStage = 10;  // its card is played again and again

  struct BingoCardData {
    int panel_id = 0;
    int panel_num = -1;  // -1: it has no number
    bool selected_flag = false;
  };
  struct BingoCardHistory {
    int bingo_rank_id = 0, bingo_card_id = 0;  // stage and card
  };
  struct Info {
    std::vector<int> time_opened_bingo_stage_ids;
    int bingo_stage = 0, bingo_card_id = 0;
    std::vector<BingoCardData> bingo_card_data;
    int not_selected_num_count = 0;
    int panel_choose_count = 0;  // the choices that are left
    RewardGroupId acquired_special_reward_id = notAcquired;
    OrderedMap<int, RewardGroupId> acquired_line_rewards;
    std::vector<BingoCardHistory> played_bingo_card_history;
    int cleared_card_count = 0;  // on the last stage only
  };

  const Info& GetCurrentInfo() const { return currentInfo; }
  void UpdateBingoInfoAPI(const Json& data, bool isSelect);  // isSelect: the reply to choosing a card has no stages
  void UpdateBingoRollAPI(const Json& data);
  std::vector<int> GetClearCardList(int stageId) const;

 private:
  Info currentInfo;
};

}  // namespace Manager
