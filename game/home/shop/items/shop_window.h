// The window with the goods of one shop, with a row for each set of goods.
#pragma once

#include "framework/windows/home_game_window.h"
#include "home/shop/items/purchase_windows.h"
#include "util/storage/of_account.h"

namespace Manager {
enum class SpecialVoiceSeriesId : int32_t;
}
class CommonWebViewButton;

namespace Shop {

// The row of a set. A set that can't be bought any more is covered and moves to the end of the list.
class ShopItemTable : public Component {
 public:
  // Fills the row. After each purchase the row updates itself, then calls the offer's onBought.
  void SetWindow(SetOffer offer, Object& itemDescriptionParent);
  static void Describe(Description& d);

 private:
  void Show();
  void ShowCurrency();
  void IsHaveItem(bool isLeftNum0, bool hadUniqueItem);  // covers the row if either is true
  void RefreshInfo();
  void OnItemIconButton();
  void OnBuyButton();
  void OnSugarSelectButton();

  Ref<ProductIcon> icon;
  Ref<Text> ItemTitle, ItemDescription, ItemValue, ItemNum, Date, buyText;
  Ref<Image> TukaIcon, UseSugarImage;
  Ref<Z8Button> SugarSelectButton;
  Ref<Object> dont_touch_curtain, stamp, byButton, itemDescriptionParent;
  SetOffer offer;
  Callback<> afterPurchase;
};

// Lists the kinds of sugar with which a set can be paid. Any tap closes it.
class SugarList : public Component {
 public:
  // Opens the list at the row's place. `select` receives the index of the chosen sugar.
  void Init(const std::vector<Manager::ItemID>& sugars, const Object& row, Callback<int> select);
  static void Describe(Description& d);

 private:
  void Close();

  Ref<Object> panel;
  std::vector<Ref<Z8Button>> buttons;
};

// Shows how much of a currency the player holds, and follows changes in the store.
class CurrencyLabel : public Component {
 public:
  void Follow(Manager::ItemID currency);
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  Ref<Image> currencyIcon;
  Ref<Text> currencyText;
  Manager::ItemID currency{};
  int _displayedCurrencyCount = -1;
};

class ShopWindow : public HomeGameWindow {
 public:
  // Set these before opening the window, to select what it shows. It resets the last two once it has read them.
  inline static Util::OfAccount<int> CurrentSelectShopId;
  inline static Util::OfAccount<Manager::ArchiveShopId> CurrentSelectArchiveShopId;
  inline static Util::OfAccount<Manager::SpecialVoiceSeriesId> CurrentSelectSpecialVoiceSeriesId;

  static void Describe(Description& d);

 private:
  void Init() override;
  void InnerClose() override;
  void ShowCurrency(Manager::ItemID currency, std::string label);
  void SetRefreshDate();
  void SetShopWindow();
  void ShowNotItemText();
  void SetArchiveShopWindow();
  void SetSpecialVoiceShopWindow();

  Ref<Object> itemShopContentsParent, itemDescriptionParent, costObj, sugarCost, tieupAttention, noItemText;
  Ref<Text> title, possessionText;
  Ref<CurrencyLabel> currencyLabel;
  std::vector<Ref<CurrencyLabel>> sugarLabels;
  Ref<CommonWebViewButton> infoWebViewButton;
  int shopId = 0;
};

// The special shop, which has its own button on the main screen.
class SpecialShopWindow : public HomeGameWindow {
 public:
  static void Describe(Description& d);

 private:
  void Init() override;
  void InnerClose() override;

  Ref<Object> ContentsPanel_rect, itemDescriptionParent, noSetText;
  Ref<CurrencyLabel> currencyLabel;
};

std::vector<Manager::ItemShopInfo::Info> SetsOf(int shopId);  // the sets that the server offers the player in this shop

}  // namespace Shop
