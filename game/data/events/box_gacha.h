// The player's boxes in the box-draw event.
#pragma once

#include "core/date_time.h"
#include "data/events/box_gacha_tables.h"

class Json;

namespace Manager {

struct EventBoxGachaInfo {
  EventBoxGachaInfo() = default;
  explicit EventBoxGachaInfo(const Json& event_data);
  void UpdateEventBoxGahcaRollAPI(const Json& api_data);
  void UpdateEventBoxResetAPI(const Json& api_data);

  // The rewards that the player has drawn from the current box so far.
  const std::vector<BoxGachaReward>& GetAcquiredRewardList() const { return acquired_reward.Get(current_box_gacha_id); }
  const std::vector<BoxGachaReward>& GetAcquiredRewardListByBoxId(int gacha_id) const {
    return acquired_reward.Get(gacha_id);
  }
  BoxGachaReward GetAcquiredReward(int gacha_id, RewardGroupId rewardGroupId) const;
  // The gacha id of the box with this number, from 1: the ids of an event's boxes are consecutive.
  int GachaIdByBoxId(int targetBoxId) const { return targetBoxId + current_box_gacha_id - current_box_id; }

  int box_count = 0;  // the event's boxes
  ItemID piece_id{};
  int required_piece_count = 0;  // for one draw
  DateTime box_close_date;
  int current_box_id = 0, current_box_gacha_id = 0;              // the box's number, from 1, and its gacha id
  OrderedMap<int, std::vector<BoxGachaReward>> acquired_reward;  // by gacha id

  // The result of the last draw.
  std::vector<std::pair<RewardGroupId, bool>> current_rewards;  // the rewards, each with whether it is a special one
  bool reset_flag = false;  // the box is empty: the player must go on to the next one
};

}  // namespace Manager
