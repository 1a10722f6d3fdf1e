// Explorations of the tower (see explore_rules.h): the slots, each for one party at a time, and the lengths that an
// exploration can have.
#pragma once

class Sheet;

namespace Manager {

class CaulisExploreSlotTable {
 public:
  struct SlotDateInfo {
    static constexpr int forBeast = 1;  // a value of slot_type: the event's character explores there with the beast

    int slot_id = 0;
    int slot_type = 0;  // any value but forBeast: for a party of three
    std::string slot_name;
    int reward_count_limit = 0;  // how many explorations a day bring rewards; -1: no limit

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
    int id = 0;  // the slot's id
    int slot_time_no = 0;
    int explore_time_minutes = 0;
    int consume_tp = 0;        // the price in training points (TP)
    int consume_mp = 0;        // the price of the boost in mission points (MP)
    float mp_reward_prob = 0;  // what the boost adds to the rewards, in per cent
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

}  // namespace Manager
