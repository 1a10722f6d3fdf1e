// What the server says about draws: which are open and at what price, and what the last one brought.
#pragma once

#include "data/gacha/gacha_tables.h"
#include "data/items/rewards.h"
#include "engine/callback.h"

class Json;

namespace GachaData {

struct GachaInfo {
  struct LotteryRewardTime {        // while a draw comes with a fortune
    DateTime start_time, end_time;  // an end of Min: none
    bool IsNow() const;
  };

  struct Info {  // a button on offer; with these defaults, one that isn't
    GachaButtonId id = GachaButtonId::none;
    int step = -1, step_count = -1;
    ItemID cost_item_id = ItemID::none;
    int cost_count = 9999;
    int card_count = -1;
    GachaButtonColor color = GachaButtonColor::blue;
    std::string button_name;
    GachaButtonTypeId kakutei_type{};
    std::string step_text;
    std::optional<LotteryRewardTime> lottery_reward_time;
    bool isOpneOmikuji = false;  // that time was running when the reply came
    ItemID priority_cost_item_id = ItemID::none;
    int priorty_color = 0;
  };

  struct SelectPUInfo {  // the player's choice of pick-up cards
    int select_count = -1;
    std::vector<CardId> selectable_card_ids, selected_card_ids;
    bool isPUSelected = false;
  };

  struct LotteryReward {
    int rarity = 0;  // a row of the reward lottery table
    std::vector<Manager::RewardInfo> lottery_box_presents;
  };

  void UpdateInfo(const Json& data);  // replaces the offers; the result stays

  std::vector<GachaId> GetGachaIdList() const;
  std::vector<GachaId> GetSaveGachaIdList() const;  // those that raise the badge of new draws
  bool IsLimitedGacha(GachaId id) const;            // it takes tickets, and the player has none
  bool IsFree(GachaId id) const;                    // at this moment, one of its buttons

  const std::vector<Info>& GetGachaButton(GachaId id) const { return dict.Get(id); }
  const Info& GetSingleGachaButton(GachaId id, GachaButtonId button) const;
  static bool IsPriorityCostItem(const Info& button) { return GachaButtonTable::HasItem(button.priority_cost_item_id); }
  static ItemID GetCostItemId(const Info& button) {  // what would pay for it now
    return IsPriorityCostItem(button) ? button.priority_cost_item_id : button.cost_item_id;
  }

  const SelectPUInfo* GetSelectPUInfo(GachaId id) const { return selectPUInfoDict.Find(id); }
  bool IsPUSelected(GachaId id) const;  // also for a draw that has no such choice

  bool isLotterryRewardTime(GachaId id, GachaButtonId button) const;  // when the reply came
  bool isOpenLottery(GachaId id, GachaButtonId button) const;         // now
  bool isNullLotteryReward() const { return !lottery_reward; }

  // ---- the last draw
  void ClearResult();  // it has been shown

  GachaButtonId result_button_id{};
  GachaId result_gacha_id{};
  ItemID result_gacha_itemId{};  // what paid for it
  std::vector<CardId> result;
  bool has_present = false;  // something went to the present box
  std::vector<bool> result_new;
  int gacha_reward_count = 0;
  ItemID gacha_reward_item_id{};
  std::optional<LotteryReward> lottery_reward;

  bool IsNewInResult(size_t index) const { return index < result_new.size() && result_new[index]; }

 private:
  OrderedMap<GachaId, std::vector<Info>> dict;
  OrderedMap<GachaId, SelectPUInfo> selectPUInfoDict;
};

// Draws in which the player opens some of several other draws, for an item each or within a free allowance.
struct SelectiveGachaInfo {
  static constexpr int UNLIMITED_SELECTABLE = -1;

  struct TargetGachaTitle {
    GachaId gacha_title_id{};
    int tag = 0;
    bool opened_flag = false;
    bool operator==(const TargetGachaTitle&) const = default;
  };

  struct Info {
    GachaId selection_gacha_id{};
    std::vector<TargetGachaTitle> target_gacha_titles;
    ItemID open_item_id{};
    int open_item_count = 0;   // for each title
    int selectable_count = 0;  // without an item
    bool IsUseOpenItem = false, IsUnlimitedSelectable = false;

    int OpenedCount() const {
      return int(std::ranges::count(target_gacha_titles, true, &TargetGachaTitle::opened_flag));
    }
  };

  void UpdateInfo(const Json& data);
  std::vector<GachaId> GetSelectiveGachaIdList() const;
  const Info& GetInfo(GachaId id) const;
  const std::vector<TargetGachaTitle>& GetTargetGachaTitles(GachaId id) const {
    return GetInfo(id).target_gacha_titles;
  }

 private:
  std::vector<Info> selectiveGachaInfoList;
};

}  // namespace GachaData
