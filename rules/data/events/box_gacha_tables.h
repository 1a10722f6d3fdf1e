// The box-draw event: the player spends pieces to draw from a box with fixed contents, then moves on to the next box.
// In the tables, each box has a "gacha" id, a gacha has groups, and a group lists rewards.
#pragma once

#include "core/member_list.h"
#include "core/ordered_map.h"
#include "util/ids.h"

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

}  // namespace Manager
