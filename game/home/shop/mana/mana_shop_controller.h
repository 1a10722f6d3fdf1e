// ManaShopController: the shop that sells mana stones, passes and packs for real money. It can open above any scene,
// with DataManager::OpenManaIshiShop.
#pragma once

#include "data/shops/mana_shop.h"
#include "util/singleton_component.h"
#include "util/storage/of_account.h"

class Dropdown;
class Image;
class Text;
class Z8TabButton;
class Z8Window;

namespace Home {

class DedoIdBanner;

class ManaShopController : public SingletonComponent<ManaShopController> {
 public:
  void ManaShopInit(ManaShopTabType tabType);
  void TabInit();  // hides the tab for special products if there are none
  void RefreshAfterPurchase();
  void SetTab(ManaShopTabType tabType);  // rebuilds the tab from the store
  Ref<Object> popupTransform;

  // ---- checks before a purchase; if one fails, a dialog says why and the function returns false
  static bool CheckRemainingMoney(int price);         // whether the player's monthly spending limit allows it
  static bool CheckItemDate(Manager::ManaShopId id);  // whether the product is still on sale
  static bool CheckEnd(DateTime end);                 // whether a sale that ends then is still open
  static void OpenProductOutLimitWindow();            // says that the sale of a product has ended

  void OpenWebView(const std::string& htmlName);  // htmlName: a page in "manashop/", such as "pack_info"
  static void Describe(Description& d);

 private:
  void AgeVerificationInit();
  void ChangeDayWithMonth();
  void AgeVerificationOKButton();
  void ShowProducts();
  Task<> RenewAtMidnight();
  void AgeVerificationCancelButton();

  void OnTab(int tab) { SetTab(ManaShopTabType(tab)); }
  void OpenValidPasses();
  void AboutPacks() { OpenWebView("pack_info"); }
  void VariousTermsButton();
  void OnTransactionButton();
  void PurchaseHistoryButton();
  void RefreshButton();
  void ProductListCloseButton();

  inline static Util::OfAccount<ManaShopTabType> currentTabType{ManaShopTabType::Normal};
  Ref<Z8Window> AgeVerification, ProductList;
  Ref<Dropdown> yearDropdown, monthDropdown, dayDropdown;
  Ref<Image> paidIcon;
  Ref<Text> YushoManaText, MushoManaText;
  std::vector<Ref<Z8TabButton>> tabButton;
  Ref<Object> rows, noProduct, OpenValidPassesButton, aboutPackButton;
  Ref<DedoIdBanner> dedoIdBanner;
};

void RefreshHome();  // updates what a purchase has changed at Home, if that is the current scene

}  // namespace Home
