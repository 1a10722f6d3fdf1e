// The bingo event: on each stage the player chooses a card, and pays items to draw numbers. Each full line gives a
// reward, and each card has a special reward besides. Lookups without a result return an empty row.
// Parameters named rank or rankId are stages. Squares are numbered from 1, row by row.
#pragma once

#include <map>

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class EventBingoTable {
 public:
  static constexpr int lastStage = 10;  // its card can be played any number of times

  struct Info {
    int bingo_stage = 0;
    // The cleared cards that open the next stage; 0: only its date opens it.
    int next_stage_card_count = 0;
    DateTime bingo_open_date, bingo_close_date;
    ItemID cost_item_id{};
    int cost_item_num = 0;  // the price of a draw
    // For opening a square of the player's choice: the price in the same item (0: not possible), and how often it can
    // be done on a card.
    int panel_choose_item_num = 0, panel_choose_limit = 0;
    bool comp_flag = false;  // not used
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
    int card_size = 0, card_max_value = 0;  // squares on each side; the highest number
    std::vector<int> free_panel_pos;        // the squares that are open from the start
    RewardGroupId special_reward_id{};
  };

  EventBingoCardTable() = default;
  explicit EventBingoCardTable(const Sheet& sheet);
  const Info& GetBingoInfo(EventId eventId, int rank, int cardId) const;
  std::vector<Info> GetBingoCardInfoList(EventId eventId, int rank) const;
  std::vector<int> GetBingoStageIdList(EventId eventId) const;  // the event's stages, in the order of the sheet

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

}  // namespace Manager
