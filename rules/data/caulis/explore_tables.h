// Explorations of the tower: its slots, and how long a party may stay away.
#pragma once

#include "data/items/rewards.h"

class Json;
class Sheet;

namespace Manager {

class CaulisExploreSlotTable {
 public:
  struct SlotDateInfo {
    static constexpr int forBeast = 1;  // a type: the event's character goes there with the beast

    int slot_id = 0;
    int slot_type = 0;  // any other takes a party of three
    std::string slot_name;
    int reward_count_limit = 0;  // a day's; -1: none

    bool IsForBeast() const { return slot_type == forBeast; }
  };

  CaulisExploreSlotTable() = default;
  explicit CaulisExploreSlotTable(const Sheet& sheet);
  const std::vector<SlotDateInfo>& GetInfoList() const { return slots; }
  const SlotDateInfo& GetSlotInfo(int slot_id) const;  // or an empty row
  const std::string& GetSlotName(int slot_id) const { return GetSlotInfo(slot_id).slot_name; }
  int GetRewardCountLimit(int slot_id) const;

 private:
  std::vector<SlotDateInfo> slots;
};

class CaulisExploreSlotTimeTable {
 public:
  struct SlotTimeDateInfo {
    int id = 0;  // of the slot
    int slot_time_no = 0;
    int explore_time_minutes = 0;
    int consume_tp = 0;
    int consume_mp = 0;        // for the boost
    float mp_reward_prob = 0;  // the boost's addition, in per cent
    int caulis_key_count = 0, user_exp = 0, sympathy_exp = 0;
    int drop_box_min = 0, drop_box_max = 0;
  };

  CaulisExploreSlotTimeTable() = default;
  explicit CaulisExploreSlotTimeTable(const Sheet& sheet);
  std::vector<SlotTimeDateInfo> GetSlotTimeDateInfoList(int slot_id) const;
  const SlotTimeDateInfo& GetSlotTimeDateInfo(int slot_id, int slot_time_no) const;  // or an empty row

 private:
  std::vector<SlotTimeDateInfo> times;
};

// The rewards of an exploration that the player has just collected.
struct CaulisExploreResultInfo {
  CaulisExploreResultInfo() = default;
  explicit CaulisExploreResultInfo(const Json& reply);

  bool mp_boost_flag = false;
  int user_rank_exp = 0, caulis_key_count = 0;
  OrderedMap<int, int> explore_get_reward_count;  // of today, by slot
  std::vector<RewardInfo> drop_items;
  int before_sympathy_exp = 0, after_sympathy_exp = 0;  // equal unless the beast was there
  bool hasOverflow = false;                             // see StorePresents
};

// The rewards of explorations that the player hadn't collected by the event's end. A popup shows and clears it.
struct CaulisExploreRewardTable {
  struct Info {
    int userRankExp = 0, caulisKeyCount = 0;
    RewardInfo exchangeRewardItem;  // the items for which the keys were exchanged
    std::vector<RewardInfo> dropItems;
  };

  CaulisExploreRewardTable() = default;
  explicit CaulisExploreRewardTable(const Json& rewards);
  const std::vector<Info>& GetCaulisExploreReward() const { return list; }
  void ClearCaulisExploreReward() { list.clear(); }

  std::vector<Info> list;
};

}  // namespace Manager
