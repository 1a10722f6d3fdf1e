// The menu's window with the banners of all shops that sell goods for items.
#pragma once

#include "data/shops/item_shop.h"
#include "framework/windows/home_game_window.h"
#include "util/storage/of_account.h"

class Image;
class Text;
class Z8Button;

class ItemShopBanner : public Component {
 public:
  // Special shops have ids from 1000 to 1999. Their banners don't show how long the shop is open.
  static constexpr int SpecialShopID = 1000, PremiumShopID = 2000;

  void SetBanner(const Manager::ItemShopBannerTable::Info& info, Object& itemWinParent);
  void OnButton();
  int BannerId = 0;

  static void Describe(Description& d);

 private:
  void ShowTime(const Manager::ItemShopBannerTable::Info& info);
  bool IsSoldOut() const;
  bool IsLocked() const;
  void OnCover();

  Ref<Image> bannerImage, timePlate;
  Ref<Text> remainTimeText;
  Ref<Object> dontButtonTouchCurtain, soldOutStamp, _itemWinParent;
};

class ShopListWindow : public HomeGameWindow {
 public:
  inline static Ref<ShopListWindow> Instance;
  inline static Util::OfAccount<int> DirectBannerId{-1};  // the banner whose shop the next list opens at once
  inline static Util::OfAccount<std::function<void()>>
      WayBack,      // runs when the player leaves that shop; returns to the screen from which they came
      ListWayBack;  // runs when the player leaves the list; returns to the screen from which they came
  static void RequestArchiveShop(Manager::ArchiveShopId shop);
  // Whether the list has the shop that a banner's link names. 0, the event's shop, leads at least to the list.
  static bool IsLinkOpen(std::string_view link);

  void SelectBanner(int id);
  void UpdateBannerInfo();  // call it after a purchase
  static void Describe(Description& d);

 private:
  void Init() override;
  void InnerClose() override;
  void OpenRequestedShop();
  void ShowListLater();
  void GoBack();  // called when the player taps the back button, not when another tab closes the window

  std::vector<Ref<Object>> list;
  Ref<Object> bannerParent, itemWinParent;
  std::vector<Ref<ItemShopBanner>> _bannerList;
  std::function<void()> wayBack;
};
