// The rows in the tabs of the mana-stone shop.
#pragma once

#include "data/shops/mana_shop.h"
#include "engine/component.h"
#include "home/shop/shop_rules.h"

class Image;
class Text;
class Z8Button;

namespace Home {

using ManaProduct = Manager::ManaShopTable::Info;

bool AddProductRows(ManaShopTabType tab, Object& list);  // returns false if this tab has nothing on sale

Shop::PassEvent RunningPassEvent();
bool AreEventPassesOnSale();

// A permanent offer of mana stones, shown in a grid.
class ManaStoneSet : public Component {
 public:
  void Init(const ManaProduct& info);
  static void Describe(Description& d);

 private:
  void ManaStoneButton();

  Ref<Image> manaStoneKyara;
  Ref<Text> price, numText, detailNumText;
  ManaProduct info;
};

// An offer of mana stones with a limited number or period.
class ManaStoneSetWide : public Component {
 public:
  void Init(const ManaProduct& info);
  static void Describe(Description& d);

 private:
  void OnClickManaStoneButton();
  void OnClickDetailButton();

  Ref<Image> contentImage;
  Ref<Text> productName, price, numText, detailNumText, limitCountText, limitDateText;
  Ref<Object> detailButton, soldOut;
  ManaProduct info;
};

// A pass on sale, a pass that the player has, or a special product.
class ManaShopPasses : public Component {
 public:
  void InitSalePassItem(const ManaProduct& info);
  void InitPurchasedPassItem(const ManaProduct& info);
  void InitSpecialItem(const ManaProduct& info);
  static void Describe(Description& d);

 private:
  void SetMainButton(const ManaProduct& info);
  void SetEnded(bool hasEnded);
  void OpenBuyWindow();
  void OnDetailButton();

  Ref<Z8Button> mainButton;
  Ref<Text> ItemName, priceText, wasBuyText, limitText;
  Ref<Object> canBuyObject, endObject, soldOut;
  ManaProduct info;
  bool CanBuy = false;
};

class ManaShopPackContent : public Component {
 public:
  void Init(const Manager::ManaShopPackInfo::Info& pack);
  static void Describe(Description& d);

 private:
  Task<> CountDown(DateTime endTime);
  void OnClickDetailButton();
  void OnClickThisButton();

  Ref<Image> baseBanner, baseIcon;
  Ref<Text> nameText, priceText, remainingTimeText, limitText;
  Ref<Object> soldOut;
  Manager::ManaShopId manaShopId{};
};

// Announces the archive pack that the player unlocks with further login days.
class NextPackContent : public Component {
 public:
  void Init(const Manager::NextPackInfo::ArchiveInfo& next);
  static void Describe(Description& d);

 private:
  Ref<Text> nextProductNameText, loginDaysText;
};

const ManaProduct& ProductOf(Manager::ManaShopId id);

}  // namespace Home
