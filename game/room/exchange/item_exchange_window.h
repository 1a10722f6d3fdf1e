// The window in which the player exchanges training items and disaster items for En, the game's money.
#pragma once

#include <map>

#include "util/ids.h"

class Z8Window;

namespace Home {

class IndoorTrainingPlaceController;
class ItemExchangeContentLoopVertical;
class WorkshopShelf;

using ItemSelection = std::map<Manager::ItemID, int>;  // how many of each item; contains no zeros

// The number of one item to exchange. One tap can exceed the limit for En; then the player can only reduce the number.
struct ExchangeCount {
  int count = 0, held = 0, price = 0;  // price: the En for a single item
  int64_t otherEn = 0;                 // the player's En, including those for the other selected items
  int cap = 0;                         // the most En that the player can hold

  int64_t AfterEn() const { return otherEn + int64_t(count) * price; }
  bool IsLimitEn() const { return AfterEn() > cap; }
  bool CanAdd(int pieces) const { return count + pieces <= held && !IsLimitEn(); }
};

class ItemExchangeCountSelectWindow : public Component {
 public:
  // totalEn: the En for the other selected items.
  void Init(Manager::ItemID itemID, int count, int64_t totalEn, Callback<int> callback);
  static void Describe(Description& d);

 private:
  void Add(int pieces);
  void OnResetButton() { Add(-choice.count); }
  void OnOKButton();
  void OnCancelButton();

  Ref<Z8Window> z8Window;
  Ref<Object> iconParent;
  Ref<Text> itemNameText, defaultEnText, selectItemCountText, beforeEnText, afterEnText, beforeCountText,
      afterCountText;
  Ref<Image> resetButton, minusButton, plusButton, plus100Button, okButton;
  ExchangeCount choice;
  Callback<int> decideCallback;
};

class ItemExchangeConfirmWindow : public Component {
 public:
  enum class WinStatus { itemExchange, partyCooking };

  // For an exchange, the window stays open after OK, and the caller must close it.
  void Init(const ItemSelection& dict, WinStatus status, Callback<> callback);
  void OnCancelButton();
  static void Describe(Description& d);

 private:
  void OnOKButton();

  Ref<Z8Window> z8Window;
  Ref<ItemExchangeContentLoopVertical> contentLoop;
  Ref<Text> getEnText, attentionText, descriptionText;
  Ref<Object> downUiObj, scrollRect;
  WinStatus mode{};
  Callback<> confirmed;
};

class ItemExchangeWindow : public Component {
 public:
  void Init(IndoorTrainingPlaceController& place, Callback<> callback);
  static void Describe(Description& d);

 private:
  void OpenItemExchangeWindow(Manager::ItemID itemId);
  void UpdateWindow();
  void OnResetButton();
  void OnItemExchangeButton();
  Task<> Trade(Ref<ItemExchangeConfirmWindow> confirmation);
  void OnBackButton() { StartTask(Leave()); }
  Task<> Leave();
  void OpenTutorial(IndoorTrainingPlaceController& place);

  Ref<Z8Window> z8Window;
  Ref<WorkshopShelf> shelf;
  Ref<Image> itemExchangeButton;
  Ref<Text> exchangeEnText;
  ItemSelection dummyExchangeDict;
  Callback<> closeCallback;
};

}  // namespace Home
