// The draws that are open, with their prices, and the result of the last draw.
#pragma once

#include "data/gacha/gacha_tables.h"
#include "data/items/rewards.h"
#include "engine/callback.h"

class Json;

namespace GachaData {

struct GachaInfo {
  struct LotteryRewardTime {        // the time in which a draw also gives a fortune with a reward
    DateTime start_time, end_time;  // end_time DateTime::Min: it doesn't end
    bool IsNow() const;
  };

  struct Info {  // a draw button that the server offers; these defaults stand for one that it doesn't
    GachaButtonId id = GachaButtonId::none;
    int step = -1, step_count = -1;  // for draws that change from step to step; -1: no steps
    ItemID cost_item_id = ItemID::none;
    int cost_count = 9999;
    int card_count = -1;
    GachaButtonColor color = GachaButtonColor::blue;
    std::string button_name;
    GachaButtonTypeId kakutei_type{};  // the rarity that the draw guarantees
    std::string step_text;
    std::optional<LotteryRewardTime> lottery_reward_time;
    bool isOpneOmikuji = false;                   // whether that time was running when the reply arrived
    ItemID priority_cost_item_id = ItemID::none;  // pays in place of cost_item_id while the player has it
    int priorty_color = 0;                        // unused: the master data has this colour, too
  };

  struct SelectPUInfo {  // the player's choice of pick-up cards (PU), which are drawn more often
    int select_count = -1;
    std::vector<CardId> selectable_card_ids, selected_card_ids;
    bool isPUSelected = false;
  };

  struct LotteryReward {
    int rarity = 0;  // id of a row in the reward lottery table
    std::vector<Manager::RewardInfo> lottery_box_presents;
  };

  void UpdateInfo(const Json& data);  // replaces the offers, but keeps the last result

  std::vector<GachaId> GetGachaIdList() const;
  std::vector<GachaId> GetSaveGachaIdList() const;  // the draws that make the badge for new draws appear
  bool IsLimitedGacha(GachaId id) const;            // whether it needs tickets and the player has none
  bool IsFree(GachaId id) const;                    // whether one of its buttons is free at this moment

  const std::vector<Info>& GetGachaButton(GachaId id) const { return dict.Get(id); }
  const Info& GetSingleGachaButton(GachaId id, GachaButtonId button) const;
  static bool IsPriorityCostItem(const Info& button) { return GachaButtonTable::HasItem(button.priority_cost_item_id); }
  static ItemID GetCostItemId(const Info& button) {  // the item that would pay for a draw now
    return IsPriorityCostItem(button) ? button.priority_cost_item_id : button.cost_item_id;
  }

  const SelectPUInfo* GetSelectPUInfo(GachaId id) const { return selectPUInfoDict.Find(id); }
  bool IsPUSelected(GachaId id) const;  // also true for a draw without such a choice

  // Whether a draw with this button gave a fortune when the reply with the offers arrived.
  bool isLotterryRewardTime(GachaId id, GachaButtonId button) const;
  bool isOpenLottery(GachaId id, GachaButtonId button) const;  // whether a draw with this button gives one now
  bool isNullLotteryReward() const { return !lottery_reward; }

  // ---- the last draw
  void ClearResult();  // call it when the result has been shown

  GachaButtonId result_button_id{};
  GachaId result_gacha_id{};
  ItemID result_gacha_itemId{};  // the item that paid for the draw
  std::vector<CardId> result;
  bool has_present = false;      // whether something went to the present box
  std::vector<bool> result_new;  // for each card of `result`: whether it is marked as new
  int gacha_reward_count = 0;    // the items that the draw gave besides the cards
  ItemID gacha_reward_item_id{};
  std::optional<LotteryReward> lottery_reward;

  bool IsNewInResult(size_t index) const { return index < result_new.size() && result_new[index]; }

 private:
  OrderedMap<GachaId, std::vector<Info>> dict;
  OrderedMap<GachaId, SelectPUInfo> selectPUInfoDict;
};

// Selective draws: the player opens some of several other draws, each for an item or within a free allowance.
struct SelectiveGachaInfo {
  static constexpr int UNLIMITED_SELECTABLE = -1;

  struct TargetGachaTitle {
    GachaId gacha_title_id{};
    int tag = 0;  // selects the label on the title's picture
    bool opened_flag = false;
    bool operator==(const TargetGachaTitle&) const = default;
  };

  struct Info {
    GachaId selection_gacha_id{};
    std::vector<TargetGachaTitle> target_gacha_titles;
    ItemID open_item_id{};
    int open_item_count = 0;   // the price of opening one title
    int selectable_count = 0;  // how many titles can be opened without an item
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
