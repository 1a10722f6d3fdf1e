// StaminaRecovery: restores TP or MP with items or mana stones. It shows three windows one after another: the list of
// items, the count, and the result. It destroys itself when the player leaves.
#pragma once

#include "data/items/item_tables.h"
#include "engine/component.h"
#include "home/shop/shop_rules.h"

class ItemRewardTable;
class Text;
class Z8Button;
class Z8Window;
namespace Shop {
class ProductIcon;
}

class StaminaRecovery : public Component {
 public:
  enum class Type { TP = 2, MP = 4 };

  // The callback runs when the player closes the result of a successful recovery.
  void TPInit(Callback<> callback = {});
  void MPInit(Callback<> callback = {});
  // Starts with the count, for an item that the player has already chosen. maxUseItemCount: how many of it they have.
  void ExceptManaTPConfirmInit(const Manager::ItemTable::Info& item_info, int maxUseItemCount);
  bool checkFlg = false;  // true: cancelling the count closes everything, instead of returning to the list

  void OnAppPause(bool paused) override;
  static void Describe(Description& d);

 private:
  void ItemCreate(Manager::ItemType type);
  void AddItemRow(Manager::ItemID id);
  void AddStoneRow();
  void ChooseStones();
  void CreateGoToShopWin();
  void ShortageWindowOpen();

  void ManaTPConfirmInit();
  void SetSelectCountWindowInfo();
  void ShowConfirmation(float recoverPoint);
  void ChangeItemCount(int count);
  void PlusButton() { ChangeItemCount(acutal_use_item_count + 1); }
  void MinusButton() { ChangeItemCount(acutal_use_item_count - 1); }
  void ResetButton() { ChangeItemCount(1); }
  void MaxButton() { ChangeItemCount(usable_max_item_count); }
  void ConfirmOKButton();
  void ShowResult();
  void ShowForecast(ItemRewardTable& points, ItemRewardTable& items) const;
  void OnTransactionButton();

  void RecoveryCloseButton();
  void ConfirmCancelButton();
  void FinishOKButton();

  bool IsTP() const { return win_type == Type::TP; }
  bool UsesStones() const;
  bool IsFullRecovery() const { return IsTP() && UsesStones(); }
  int PointsNow() const;  // may rise while the windows are open
  int StoneCost() const;  // the price of a single recovery
  int Spent() const { return IsFullRecovery() ? StoneCost() : acutal_use_item_count; }
  std::string TypeName() const { return IsTP() ? "TP" : "MP"; }

  Ref<Z8Window> listWindow, confirmWindow, resultWindow;
  Ref<Text> windowTitleText, confirmWindowTitleText, descriptionText, limit_date, useItemCountText,
      correntManaStoneText, nextManaStoneText, afterDescriptionText;
  Ref<Object> recoveryItemParent, ItemCountParent, ManastoneChange, transactionButton;
  Ref<Shop::ProductIcon> itemIcon;
  Ref<Z8Button> plus_button, minus_button, reset_button, max_button;
  Ref<ItemRewardTable> pointChange, itemChange, afterPointChange, afterItemChange;

  Type win_type = Type::TP;
  Callback<> callback;
  Shop::RecoveryPlan plan;
  Manager::ItemTable::Info actual_item;
  int actual_item_posses_count = 0, acutal_use_item_count = 1, usable_max_item_count = 1;
};

// One item in the list of ways to recover.
class RecoveryItem : public Component {
 public:
  void Init(Manager::ItemID id, std::string name, std::string effect, int itemCount, Callback<> use);
  static void Describe(Description& d);

 private:
  void UseButton() { use(); }

  Ref<Shop::ProductIcon> icon;
  Ref<Text> itemName, itemCountText, description, limit_date;
  Callback<> use;
};
