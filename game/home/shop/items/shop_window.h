// The goods of one shop, a row for each.
#pragma once

#include "framework/windows/home_game_window.h"
#include "home/shop/items/purchase_windows.h"
#include "util/storage/of_account.h"

namespace Manager {
enum class SpecialVoiceSeriesId : int32_t;
}
class CommonWebViewButton;

namespace Shop {

// A set's row. One that can't be bought any more is covered, and sinks to the end of its list.
class ShopItemTable : public Component {
 public:
  void SetWindow(SetOffer offer, Object& itemDescriptionParent);  // its onBought runs after the row has redrawn itself
  static void Describe(Description& d);

 private:
  void Show();
  void ShowCurrency();
  void IsHaveItem(bool isLeftNum0, bool hadUniqueItem);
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

// The kinds of sugar that a set can be paid with. Any tap closes it.
class SugarList : public Component {
 public:
  void Init(const std::vector<Manager::ItemID>& sugars, const Object& row, Callback<int> select);
  static void Describe(Description& d);

 private:
  void Close();

  Ref<Object> panel;
  std::vector<Ref<Z8Button>> buttons;
};

// How much of a currency the player holds; it follows the store.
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
  // What the next window shows; it forgets the last two once it has read them.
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

// The shop behind the main screen's own button.
class SpecialShopWindow : public HomeGameWindow {
 public:
  static void Describe(Description& d);

 private:
  void Init() override;
  void InnerClose() override;

  Ref<Object> ContentsPanel_rect, itemDescriptionParent, noSetText;
  Ref<CurrencyLabel> currencyLabel;
};

std::vector<Manager::ItemShopInfo::Info> SetsOf(int shopId);  // that are offered to the player

}  // namespace Shop
