// An archive shop, which sells the stories and rewards of a past event. It is shown inside the shop window.
#pragma once

#include "data/shops/archive_shop.h"
#include "home/shop/items/purchase_windows.h"

namespace Shop {

using ArchiveItem = Manager::ArchiveShopItemTable::Info;

bool IsStillOnSale(const ArchiveItem& item);  // whether the player doesn't own it yet and may buy it

class ArchiveShopList : public Component {
 public:
  void Init(Manager::ArchiveShopId shop, Object& contentParent, Object& windowParent);

 private:
  void SetArchiveShopWindow();
  void ArchiveShopItemConfirmBuyWindow(const ArchiveItem& item);
  void Buy(const ArchiveItem& item, int count);
  void CheckWindow(const ArchiveItem& item, bool cardsDidNotFit);
  void OpenVoiceConfirmWindow(const ArchiveItem& item);

  Manager::ArchiveShopId shop{};
  Ref<Object> contentParent, windowParent;
};

class ArchiveShopItemContent : public Component {
 public:
  void Init(const ArchiveItem& itemInfo, Object& windowParent, Callback<> onClickBuyButton);
  static void Describe(Description& d);

 private:
  void OnBuyButton() { buy(); }
  void OnClickRewardIconButton();

  Ref<ProductIcon> icon;
  Ref<Text> itemNameText, itemDescriptionText, consumeItemPriceText, buyButtonText, remainItemCountText;
  Ref<Image> consumeItemIcon;
  Ref<Object> buyButton, remainItemCountObj, alreadyGetMask, alreadyGetStamp, windowParent;
  ArchiveItem itemInfo;
  Callback<> buy;
};

class ArchiveShopItemDetailWindow : public ChoiceWindow {
 public:
  void Init(const ArchiveItem& item, Callback<> toBuyCallback);
  static void Describe(Description& d);

 private:
  void OnBuyButton();

  Ref<ProductIcon> icon;
  Ref<Text> ItemTitle, rewardItemDescriptionText, ItemNum;
  Ref<Object> countBox;
  Callback<> toBuy;
};

class ArchiveShopBuyWindow : public CountedPurchaseWindow {
 public:
  // userBuyLimitCount: how many the player may still buy; INT32_MAX: no limit. buyCallback receives how many they want.
  void Init(const ArchiveItem& item, int userBuyLimitCount, Callback<int> buyCallback);

 private:
  void OnBuyButton() override;

  Callback<int> buyCallback;
};

}  // namespace Shop
