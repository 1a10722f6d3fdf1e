// The windows of the mana-stone shop: confirmations, details, the purchase history, and the notice of a new pack.
#pragma once

#include "data/account/dedo_id.h"
#include "home/shop/mana/mana_rows.h"
#include "home/shop/shop_widgets.h"
#include "net/shop_api.h"

class Z8TabButton;
class Z8WebView;

namespace Home {

class DedoIdBanner;

std::string StoneContents(const ManaProduct& product);  // "有償50個+無償5個"

// Shows a product with its price and period. When the player confirms, starts the payment with the platform's store.
class MoneyConfirmation : public Shop::ChoiceWindow {
 public:
  static void Describe(Description& d);

 protected:
  struct Period {
    DateTime start, end;  // an end of DateTime::Min means no end
  };
  void Show(const ManaProduct& product, std::string contents, Period period, Manager::DedoIdWindowType banner);
  virtual void OnConfirm() = 0;
  void Purchase();
  virtual void AfterButtonTap(bool success) = 0;  // called when the shop has been updated

  Manager::ManaShopId manaShopId{};
  Ref<Text> contentsText;

 private:
  Ref<Text> productName, priceText, periodText;
  Ref<DedoIdBanner> dedoIdBanner;
};

class PurchaseCheck : public MoneyConfirmation {
 public:
  // charaSprFileName: the product's picture. bonusFlag: also lists the product's bonus.
  void Init(Manager::ManaShopId manaShopId, const std::string& charaSprFileName, bool bonusFlag);
  static void Describe(Description& d);

 private:
  static Period PeriodOf(const ManaProduct& product);
  void OnConfirm() override;
  void PurchaseIfAnyLeft();
  void AfterButtonTap(bool) override { OnCloseButton(); }

  Ref<Image> productKyara;
};

class ManaShopPassesConfirmationWindow : public MoneyConfirmation {
 public:
  void Init(const ManaProduct& info);
  static void Describe(Description& d);

 private:
  void OnConfirm() override;
  void AfterButtonTap(bool success) override;
  void OtherDatailButton();
};

// Confirms the purchase of a pack or a special product.
class RankPackConfirmationWindow : public MoneyConfirmation {
 public:
  void Init(Manager::ManaShopId manaShopId);
  void InitSpecial(Manager::ManaShopId id);
  static void Describe(Description& d);

 private:
  void OnConfirm() override;
  void AfterButtonTap(bool success) override;

  Ref<Object> contentParent;
  DateTime saleEnd;
};

class ManaBonusItem : public Component {
 public:
  void Initialize(const Manager::RewardInfo& rewardInfo);
  static void Describe(Description& d);

 private:
  Ref<Object> iconParent;
  Ref<Text> itemName, itemDescription;
};

// A window with a list, or with a notice if the list is empty.
class ManaListWindow : public Shop::ChoiceWindow {
 public:
  static void Describe(Description& d);

 protected:
  Ref<Object> contentParent, emptyNotice;
};

class ManaBonusList : public ManaListWindow {
 public:
  void Initialize(Manager::RewardGroupId rewardGroupId);
};

class ManaShopValidPassesWindow : public ManaListWindow {
 public:
  void InitOpen();
};

class PurchaseHistory : public ManaListWindow {
 public:
  void Init();

 private:
  void SetHistory(const std::vector<Manager::ManaBuyHistoryApi::History>& list);
};

class HistoryTextController : public Component {
 public:
  void Init(const Manager::ManaBuyHistoryApi::History& history, bool appear);  // appear: shows the line below the entry
  static void Describe(Description& d);

 private:
  Ref<Text> DayText, TimeText, nameText, detailText;
  Ref<Object> lineObj;
};

class RankPackDetail : public ManaListWindow {
 public:
  void Init(Manager::ManaShopId manaShopId);
  static void Describe(Description& d);

 private:
  void OpenItemDetail() { ShowPage(false); }
  void OpenGachaTicketPage() { ShowPage(true); }
  void ShowPage(bool isWebPage);

  Ref<Z8TabButton> itemDetailButton, gachaTicketDetailButton;
  Ref<Object> detailItemObj;
  Ref<Z8WebView> gachaTicketWebview;
  std::string url;
};

class RankPackNotificationPopup : public PopupWindow {
 public:
  // isSpecial: another window follows, which changes the button's label.
  void Init(Manager::ManaShopId manaShopId, bool isSpecial, Callback<> callback);
  static void Describe(Description& d);

 private:
  Task<> CountDown(DateTime endTime);
  void MoveToShop();

  Ref<Image> baseImage, closeButton;
  Ref<Text> nameText, mediumDescriptionText, priceText, remainingTimeText, closeText;
  Ref<Object> shopButton;
  Asset<Sprite> nextSprite;
};

}  // namespace Home
