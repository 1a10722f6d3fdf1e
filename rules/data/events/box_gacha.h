// The box-draw event: the player spends pieces to draw from a box with fixed contents, then moves on to the next box.
// In the tables, each box has a "gacha" id, a gacha has groups, and a group lists rewards.
#pragma once

#include "core/date_time.h"
#include "core/member_list.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Json;
class Sheet;

namespace Manager {

class EventGachaTable {
 public:
  struct Info {
    int gacha_id = 0, next_gacha_id = 0;
  };

  EventGachaTable() = default;
  explicit EventGachaTable(const Sheet& sheet);
  const std::vector<Info>& GetInfoList(EventId id) const { return dict.Get(id); }
  Info GetInfo(EventId id, int num) const;  // the event's box with this number, from 1; zeros if there is none

 private:
  OrderedMap<EventId, std::vector<Info>> dict;
};

class EventGachaGroupTable {
 public:
  EventGachaGroupTable() = default;
  explicit EventGachaGroupTable(const Sheet& sheet);
  const std::vector<int>& GetGachaGroupIdList(int gacha_id) const { return dict.Get(gacha_id); }

 private:
  OrderedMap<int, std::vector<int>> dict;
};

class EventGachaRewardTable {
 public:
  struct Info {
    RewardGroupId reward_group_id{};
    int pack_num = 0;  // how often the box holds this reward
    bool special_flag = false;
  };

  EventGachaRewardTable() = default;
  explicit EventGachaRewardTable(const Sheet& sheet);
  const std::vector<Info>& GetRewardList(int gacha_group_id) const { return dict.Get(gacha_group_id); }

 private:
  OrderedMap<int, std::vector<Info>> dict;
};

struct BoxGachaReward {
  int gacha_group_id = 0;
  RewardGroupId reward_group_id{};
  int count = 0;
  MemberList<&BoxGachaReward::gacha_group_id, &BoxGachaReward::reward_group_id, &BoxGachaReward::count> members;
};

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
