// What the player has selected in the windows for growing and selling cards, and the result that it would have.
#pragma once

#include "cards/training/model/card_rules.h"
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
  int GetGrowItemsNumber(Manager::ItemID id) const;      // the item's number in the selection, from 1; 0: not selected
  bool CanAddItem(Manager::ItemID id) const;

  // ---- changes. They are ignored if they exceed a limit, or would gain nothing
  void UpdateSelectKyaraRowId(int rowId);  // selects the card, or deselects it
  void CheckSelectCard(int rowId);         // deselects the card if it has become guarded
  void UpdateSelectGrowItem(Manager::ItemID id, int deltaCount);
  void UpdateSelectGrowItemMax(Manager::ItemID id);
  void ResetSelectGrowAllCard();
  void ResetSelectGrowAllItem();

  // Runs a change of the selection. True: the target's highest level is now too low for the selected experience, and
  // the caller must open the notice.
  bool CalcCurrentGrowInfoWithResetCheck(const std::function<void()>& calcFunc);
  void OpenCancellWinByLimitBreakDegrease(Callback<> closeCallback);  // closing the notice clears the selection

 private:
  void CalcCurrentGrownCardInfo();

  std::vector<int> growCardRowIds;
  GrowItems growItems;
  GrownCardInfo grownCardInfo;
  TaskScope scope;
};

// ---- a card's unlocks that the player hasn't seen yet
bool IsNewGrowStatus(int rowId);
int GetLastCheckLevel(int rowId);
void SaveLastCheckLevel(int rowId);

class FarewellSelection {
 public:
  const std::vector<int>& WakareCardRowIds() const { return wakareCardRowIds; }
  bool CanWakare() const { return !wakareCardRowIds.empty(); }
  Sugar CalcSugarCount() const { return SugarFor(wakareCardRowIds); }
  static Sugar SugarFor(std::span<const int> rowIds);

  void UpdateSelectWakareCard(int rowId);  // selects the card, or deselects it
  void CheckSelectWakareCard(int rowId);   // deselects the card if it has become guarded
  void ClearSelectWakareCard() { wakareCardRowIds.clear(); }

 private:
  std::vector<int> wakareCardRowIds;
};

}  // namespace party
