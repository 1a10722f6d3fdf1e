// The windows in which goods are bought for items.
#pragma once

#include "data/shops/item_shop.h"
#include "home/shop/shop_widgets.h"

class ItemRewardTable;

namespace Shop {

// What they share: the count, the price, and the currency before and after.
class CountedPurchaseWindow : public ChoiceWindow {
 public:
  static void Describe(Description& d);

 protected:
  void Offer(std::string name, Manager::ItemID currency, PurchaseChoice choice, bool showsLimit);
  void Refresh();
  virtual void ChangeValue(int value);
  virtual void OnBuyButton() = 0;
  virtual void OnChoiceChanged() {}

  PurchaseChoice choice;
  Manager::ItemID currency{};
  bool sellsForNothing = false;  // a price of 0 can be bought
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

// A set of an item shop, as one of its rows offers it.
struct SetOffer {
  Manager::ItemShopSetId id{};
  int shopId = 0;   // 0 in the special shop
  int IdIndex = 0;  // of the currency, among the set's
  bool isSpecialShop = false;
  Callback<> onBought;

  const Manager::ItemShopTable::Info& Row() const;
  const Manager::ItemShopInfo::Info& State() const;
  Manager::ItemID Currency() const;
  void ShowIcon(ProductIcon& icon) const;
};
bool OpenVoicePurchase(const SetOffer& offer, Object* parent);  // false: it is no voice, which have their own windows
bool HasRoomFor(const SetOffer& offer);                         // false: a notice says that not even one more fits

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
  bool buyflag = false;  // the purchase view
  Ref<Text> heading, ItemDescription, buy_button_text, offerPeriodText;
  Ref<Object> rewardLines, mana_object;
  Ref<ItemRewardTable> paidChange, freeChange;
  std::vector<Ref<ItemRewardTable>> reward_item_sets_obj;
};

class LimitedVoiceShopBuyWindow : public CountedPurchaseWindow {
 public:
  void Init(const Manager::ItemShopTable::Info& info, Manager::PhonographId phonographId, int userBuyLimitCount,
            Callback<> buyCallback);

 private:
  void OnBuyButton() override;
  void OpenFinWin();

  Manager::ItemShopSetId id{};
  Callback<> buyCallback;
};

}  // namespace Shop
