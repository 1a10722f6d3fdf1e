// What the player has picked in the windows of growth and sale, and what it would bring.
#pragma once

#include "cards/training/model/card_rules.h"
#include "engine/task_scope.h"

namespace party {

enum class GrowItemTab : int32_t { Card, Item };

class GrowthSelection {
 public:
  int growTargetCardRowId = -1;
  GrowItemTab openGrowItemTab = GrowItemTab::Card;
  Manager::MyCardInfo beforeGrow;  // the target when the selection began

  void Begin();  // an empty selection for the target
  const std::vector<int>& GrowCardRowIds() const { return growCardRowIds; }
  const GrowItems& Items() const { return growItems; }
  const GrownCardInfo& Preview() const { return grownCardInfo; }
  int itemSelectCount() const { return int(growCardRowIds.size() + growItems.size()); }
  bool IsPossibleGrow() const { return itemSelectCount() > 0; }
  bool HasEnoughEn() const;
  std::vector<Manager::ItemID> GetGrowItemList() const;  // the owned ones that fit the target
  int GetGrowItemsNumber(Manager::ItemID id) const;      // its place in the selection, from 1; 0: not selected
  bool CanAddItem(Manager::ItemID id) const;

  // ---- changes. What passes a limit, or would gain nothing, is ignored
  void UpdateSelectKyaraRowId(int rowId);  // selects it, or takes it out
  void CheckSelectCard(int rowId);         // takes it out if it has become guarded
  void UpdateSelectGrowItem(Manager::ItemID id, int deltaCount);
  void UpdateSelectGrowItemMax(Manager::ItemID id);
  void ResetSelectGrowAllCard();
  void ResetSelectGrowAllItem();

  // Runs a change. True: it has lowered the cap below the experience that is selected, and the caller opens the notice.
  bool CalcCurrentGrowInfoWithResetCheck(const std::function<void()>& calcFunc);
  void OpenCancellWinByLimitBreakDegrease(Callback<> closeCallback);  // closing it clears the selection

 private:
  void CalcCurrentGrownCardInfo();

  std::vector<int> growCardRowIds;
  GrowItems growItems;
  GrownCardInfo grownCardInfo;
  TaskScope scope;
};

// ---- unlocks that the player hasn't looked at
bool IsNewGrowStatus(int rowId);
int GetLastCheckLevel(int rowId);
void SaveLastCheckLevel(int rowId);

class FarewellSelection {
 public:
  const std::vector<int>& WakareCardRowIds() const { return wakareCardRowIds; }
  bool CanWakare() const { return !wakareCardRowIds.empty(); }
  Sugar CalcSugarCount() const { return SugarFor(wakareCardRowIds); }
  static Sugar SugarFor(std::span<const int> rowIds);

  void UpdateSelectWakareCard(int rowId);  // selects it, or takes it out
  void CheckSelectWakareCard(int rowId);   // takes it out if it has become guarded
  void ClearSelectWakareCard() { wakareCardRowIds.clear(); }

 private:
  std::vector<int> wakareCardRowIds;
};

}  // namespace party
