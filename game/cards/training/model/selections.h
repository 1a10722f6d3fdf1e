// What the player has selected in the windows for growing and selling cards, and the result that it would have.
#pragma once

#include "cards/training/model/card_rules.h"
#include "data/cards/my_card.h"
#include "engine/task_scope.h"

namespace party {

enum class GrowItemTab : int32_t { Card, Item };

class GrowthSelection {
 public:
  int growTargetCardRowId = -1;
  GrowItemTab openGrowItemTab = GrowItemTab::Card;
  Manager::MyCardInfo beforeGrow;  // the target as it was when the selection began

  void Begin();  // starts with an empty selection for the target
  const std::vector<int>& GrowCardRowIds() const { return growCardRowIds; }
  const GrowItems& Items() const { return growItems; }
  const GrownCardInfo& Preview() const { return grownCardInfo; }
  int itemSelectCount() const { return int(growCardRowIds.size() + growItems.size()); }
  bool IsPossibleGrow() const { return itemSelectCount() > 0; }
  bool HasEnoughEn() const;
  std::vector<Manager::ItemID> GetGrowItemList() const;  // the owned items that fit the target
  // The item's place in the order of selection, from 1. Returns 0 if it isn't selected.
  int GetGrowItemsNumber(Manager::ItemID id) const;
  bool CanAddItem(Manager::ItemID id) const;

  // ---- changes. They are ignored if they exceed a limit, or would gain nothing
  void UpdateSelectKyaraRowId(int rowId);  // selects the card, or deselects it
  void CheckSelectCard(int rowId);         // deselects the card if it can't be used up any more, such as a locked one
  void UpdateSelectGrowItem(Manager::ItemID id, int deltaCount);
  void UpdateSelectGrowItemMax(Manager::ItemID id);
  void ResetSelectGrowAllCard();
  void ResetSelectGrowAllItem();

  // Runs a change of the selection. Returns true if the change has lowered the target's highest level so far that the
  // selected experience reaches it. Then the caller must call OpenCancellWinByLimitBreakDegrease.
  bool CalcCurrentGrowInfoWithResetCheck(const std::function<void()>& calcFunc);
  // Shows a notice that the selection is cleared, and clears it when the player closes the notice.
  void OpenCancellWinByLimitBreakDegrease(Callback<> closeCallback);

 private:
  void CalcCurrentGrownCardInfo();

  std::vector<int> growCardRowIds;
  GrowItems growItems;
  GrownCardInfo grownCardInfo;
  TaskScope scope;
};

// ---- what a card unlocks as its level rises
bool IsNewGrowStatus(int rowId);     // whether it has unlocked something that the player hasn't looked at yet
int GetLastCheckLevel(int rowId);    // the card's level when the player last looked at its unlocks
void SaveLastCheckLevel(int rowId);  // notes that the player has looked at them at the current level

class FarewellSelection {
 public:
  const std::vector<int>& WakareCardRowIds() const { return wakareCardRowIds; }
  bool CanWakare() const { return !wakareCardRowIds.empty(); }
  Sugar CalcSugarCount() const { return SugarFor(wakareCardRowIds); }
  static Sugar SugarFor(std::span<const int> rowIds);

  void UpdateSelectWakareCard(int rowId);  // selects the card, or deselects it
  void CheckSelectWakareCard(int rowId);   // deselects the card if it can't be sold any more, such as a locked one
  void ClearSelectWakareCard() { wakareCardRowIds.clear(); }

 private:
  std::vector<int> wakareCardRowIds;
};

}  // namespace party
