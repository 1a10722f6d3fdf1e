// The windows in which the player buys goods with items, such as event currency.
#pragma once

#include "data/home/home_screen_display_info.h"
#include "data/shops/item_shop.h"
#include "home/shop/shop_widgets.h"

class ItemRewardTable;

namespace Shop {

// The base class of these windows: the count, the price, and the currency before and after the purchase.
class CountedPurchaseWindow : public ChoiceWindow {
 public:
  static void Describe(Description& d);

 protected:
  void Offer(std::string name, Manager::ItemID currency, PurchaseChoice choice, bool showsLimit);
  void Refresh();
  virtual void ChangeValue(int value);
  virtual void OnBuyButton() = 0;
  virtual void OnChoiceChanged() {}  // called by Refresh

  PurchaseChoice choice;
  Manager::ItemID currency{};
  bool sellsForNothing = false;  // allows the player to buy goods with a price of 0
  Ref<ProductIcon> icon;
  Ref<Text> ItemTitle, Sentence;
  Ref<Object> BuyNum, countBox;
  Ref<Z8Button> OkButton;
  Ref<ItemRewardTable> currencyChange;

 private:
  Ref<Text> ItemNum, SliderText, ValueText;
  Ref<Image> TukaIcon;
  Ref<Z8Button> plus_button, plus10_button, minus_button, minus10_button;
  bool showsLimit = false;
};

// A set of goods in an item shop, as one row offers it.
struct SetOffer {
  Manager::ItemShopSetId id{};
  int shopId = Manager::HomeScreenDisplayInfo::noItemShop;  // an ItemShopId; none for the special shop
  int IdIndex = 0;  // the index of the currency among those with which the set can be paid
  bool isSpecialShop = false;
  Callback<> onBought;

  const Manager::ItemShopTable::Info& Row() const;
  const Manager::ItemShopInfo::Info& State() const;
  Manager::ItemID Currency() const;
  void ShowIcon(ProductIcon& icon) const;
};
// Opens the window that sells a voice. Does nothing and returns false for an offer that ShopDescriptionWindow sells.
bool OpenVoicePurchase(const SetOffer& offer, Object* parent);
bool HasRoomFor(const SetOffer& offer);  // if not even one more fits, shows a notice and returns false

class ShopDescriptionWindow : public CountedPurchaseWindow {
 public:
  enum class View { Detail, Purchase };

  void SetWindow(SetOffer offer, View view);
  static void Describe(Description& d);

 private:
  void ShowView(View view);
  void InitRewardTable();
  void ShowOfferPeriod();
  void ChangeValue(int value) override;
  void OnChoiceChanged() override;
  void OnBuyButton() override;

  SetOffer offer;
  bool buyflag = false;  // true: shows the purchase instead of the details
  Ref<Text> heading, ItemDescription, buy_button_text, offerPeriodText;
  Ref<Object> rewardLines, mana_object;
  Ref<ItemRewardTable> paidChange, freeChange;
  std::vector<Ref<ItemRewardTable>> reward_item_sets_obj;
};

class LimitedVoiceShopBuyWindow : public CountedPurchaseWindow {
 public:
  // userBuyLimitCount: how many the player may still buy, or ItemShopInfo::unlimited.
  void Init(const Manager::ItemShopTable::Info& info, Manager::PhonographId phonographId, int userBuyLimitCount,
            Callback<> buyCallback);

 private:
  void OnBuyButton() override;
  void OpenFinWin();

  Manager::ItemShopSetId id{};
  Callback<> buyCallback;
};

}  // namespace Shop
