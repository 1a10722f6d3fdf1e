// ShipDataManager: the rules of the ship mode. Interactions and rests turn the ship; the direction decides what it may
// pick up. A sure pick-up costs much stamina; another relies on a parameter and may bring a second item; who waits gets
// the double next time. What is picked up is either kept, or acts on the run for some turns.
#pragma once

#include "training/modes/ship/ship_picks.h"
#include "training/rules/ikusei_data_manager.h"

namespace Ikusei::Ship {

// The ways of picking up: for much stamina, with the luck of a parameter, or later for the double.
enum class ShipCommandParttern : int32_t { None = -1, CostStamina, RandomParam, PickWait };
// How picking up has ended: value2 of this mode's notices (NoticeType::SpecialCommand); value1 is the way that was
// chosen.
enum class PickUpResult : int32_t { Sure = 1, Hit, Missed };

class ShipDataManager : public IkuseiDataManager {
 public:
  struct MainItem {
    ItemID id{};
    int count = 0;
    bool isDouble = false;  // the player has waited, and gets twice as much
  };

  // ---- for the screen
  int SpecialCommandGauge() { return own->gauge; }  // the ship's direction in degrees, from 0 to maxGauge
  ShipCommandRank GetCurrentCommandRank() { return RankOf(own->gauge); }
  bool IsInUseItem() { return !own->inUseItemInfos.empty(); }
  int InUseTurnNum();  // for how many turns the item still works, including this one
  bool IsWaiting() { return own->isPickWait && !IsInUseItem(); }  // the ship doesn't turn meanwhile
  bool IsEnableSpecialButton() { return own->gauge > 0 || IsInUseItem(); }
  // For the item in use: the rank at which, and the way in which it was picked up.
  ShipCommandRank PickedRank() { return own->pickedRank; }
  ShipCommandParttern PickedParttern() { return own->pickedParttern; }
  MainItem GetMainItemInfo();
  std::vector<Pick> GetSubItemInfo();  // the other items that the direction may bring
  int ConsumeStamina(ShipCommandParttern way);
  bool CanChoose(ShipCommandParttern way);
  // For RandomParam: the parameter on which it relies, and the chance of success, in per cent.
  ParamType PickRandomTargetParam() { return own->pickRandomTargetParam; }
  int PickGreatSuccessRate() { return own->pickGreatSuccessRate; }

  // ---- actions, which end the turn's choice. They trigger no skills or items
  Notices ExecPickUp(ShipCommandParttern way);
  Notices ExecPickUpWait();

  Notices SuccessedCommu(ParamType type) override;
  Notices FailedCommu(ParamType type) override;
  Notices ExecRest() override;

  Notices SpecialCommandActivateItem() override;
  void PlusSpecialCommandItemProgressTurn() override;
  void CheckAndFireSpecialCommandItemEffect(ItemEffectType effectType, const ItemEffectAction& effectAction,
                                            std::optional<float>& sum) override;

  int DropNumN() override { return IkuseiDataManager::DropNumN() + own->shipDropNumN; }
  int DropNumR() override { return IkuseiDataManager::DropNumR() + own->shipDropNumR; }
  int GetAPISendDropNum(DropItemType type) override;
  std::vector<DropItemType> GetDropItemShownScenarioResult() override;
  Manager::IkuseiData::SpecialCommandInfo GetSpecialCommandInfo() override;
  int ShipDropNum(DropItemType type) {
    return type == DropItemType::Rare ? own->shipDropNumR : type == DropItemType::Normal ? own->shipDropNumN : 0;
  }

 protected:
  void Fields(SaveArchive& a) override;

 private:
  void GaugeValueChange(Notices& notices, int value);
  void RandomPickUpItem();
  void ForgetPick();
  ParamType LotteryTargetParam();
  int RandomRequireParam();
  DropItemType DropTypeOfPick();
  std::vector<Pick> GetBonusItems(ShipCommandRank rank);
  NoticeInfo Receive(const Pick& pick);
  int InUseTurnNum(const ItemEffectInfo& effect) { return effect.data.key_value * (own->isPickWait ? 2 : 1); }
  void EndUseItemEffect();
  void AppendCost(Notices& notices, int cost);

  const ModeConstants constant{SpecialCommandId::Ship};

  struct ShipDataStorage {
    int gauge = 0;
    bool isPickWait = false;  // the player waits: the next pick-up brings the double
    ItemID pickItemId{-1};    // drawn by lot whenever the gauge enters another rank
    int pickItemCount = 0;
    int pickGreatSuccessRate = 0;
    ParamType pickRandomTargetParam{};
    ShipCommandParttern pickedParttern = ShipCommandParttern::None;
    ShipCommandRank pickedRank = ShipCommandRank::Rank0;
    bool isSuccessPreviousTurn = false;
    std::vector<std::pair<ItemID, ItemInfo>> inUseItemInfos;  // the progress begins at -1, so that one turn is free
    std::vector<std::pair<int, int>> shipDropItemList;  // item and count, in the order in which they were picked up
    int shipDropNumN = 0, shipDropNumR = 0;
  };
  ModeState<ShipDataStorage> own{*this};
};

}  // namespace Ikusei::Ship
