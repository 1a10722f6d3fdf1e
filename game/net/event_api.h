// The requests of timed events: votes, boxes, bingo, the choice of a reprint, and the collection of items.
#pragma once

#include <map>

#include "engine/callback.h"
#include "net/iapi.h"
#include "util/ids.h"

namespace Manager {

struct RewardInfo;

struct MultipleReplayEventSelectApi : IAPI {
  explicit MultipleReplayEventSelectApi(MultipleReplayEventId eventId);
  void SetResponse(const Json& api_data) override;
};

struct CollectItemCpInfoAPI : IAPI {
  CollectItemCpInfoAPI() : IAPI("game/collectItemCpInfo") {}
  void SetResponse(const Json& api_data) override;
};

// ---- votes

struct EventVoteSelectApi : IAPI {
  explicit EventVoteSelectApi(int team_id);
  void SetResponse(const Json& api_data) override;

 private:
  int save_team_id;
};

struct EventVotePut : IAPI {  // casts all votes that the player holds
  explicit EventVotePut(Callback<std::vector<RewardInfo>> get_reard_callback = {});  // gets the rewards for voting
  void SetResponse(const Json& api_data) override;

 private:
  Callback<std::vector<RewardInfo>> get_reard_callback;
};

// ---- boxes

struct EventBoxGachaRollAPI : IAPI {
  explicit EventBoxGachaRollAPI(int roll_count);
  void SetResponse(const Json& api_data) override;
};

struct EventBoxGachaResetAPI : IAPI {
  EventBoxGachaResetAPI() : IAPI("game/eventBoxGachaReset") {}
  void SetResponse(const Json& api_data) override;
};

// ---- bingo

struct EventBingoInfoAPI : IAPI {
  EventBingoInfoAPI() : IAPI("game/eventBingoInfo") {}
  void SetResponse(const Json& api_data) override;
};

struct EventBingoCardSelectAPI : IAPI {
  EventBingoCardSelectAPI(int bingo_rank, int bingo_card_id);  // bingo_rank: the number of the stage
  void SetResponse(const Json& api_data) override;

 protected:
  EventBingoCardSelectAPI(std::string_view path, int bingo_rank, int bingo_card_id);
};

struct BingoCardSelectForceAPI : EventBingoCardSelectAPI {  // for developers: any card at any time
  BingoCardSelectForceAPI(int bingo_rank, int bingo_card_id);
};

struct BingoDraw {  // the result of one draw
  std::vector<int> numbers;
  RewardGroupId featuredReward{-1};          // -1: none
  std::map<int, RewardGroupId> lineRewards;  // of the lines that this draw completed, by the line's number
};

struct EventBingoRollAPI : IAPI {
  static constexpr int none = -1;
  // Either the number that the player has picked, or how many to draw; the other one is none.
  EventBingoRollAPI(int roll_count, int user_selected_num, Callback<BingoDraw> play_bingo_callback = {});
  void SetResponse(const Json& api_data) override;

 private:
  Callback<BingoDraw> play_bingo_callback;
};

}  // namespace Manager
