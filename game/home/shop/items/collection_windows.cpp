/*
 * Draws a banner for each collection and opens the goods of the chosen one in a shop window. The
 * base class does the sorting, drawing and opening, while the derived classes supply the list, the
 * requested collection and the selection. The selection travels through static fields of
 * ShopWindow, so it must be set before that window is created.
 */
#include "home/shop/items/collection_windows.h"

#include "data/home/home_screen_display_info.h"
#include "framework/objects.h"
#include "home/shop/archive/archive_shop.h"
#include "home/shop/items/shop_window.h"
#include "home/shop/voices/special_voice_shop_model.h"

using namespace Manager;

namespace Shop {

void OpenShopDetailWindow(int shopId, Object& parent, Callback<> onClose) {
  // The shop id is set before the window exists, and the display info is reset only after SetUp,
  // which can therefore still read both.
  ShopWindow::CurrentSelectShopId = shopId;
  Instantiate<ShopWindow>(&parent).SetUp(std::move(onClose));
  Store().homeScreenDisplayInfo->ResetItemShop();
}

void CollectionWindow::Init() {
  RedrawBanners();
  // The banners are drawn first, so they are there when the player closes a shop that was opened
  // on request.
  if (const int requested = RequestedCollection(); requested > 0) OpenCollection(requested);
}

void CollectionWindow::InnerClose() { Destroy(object); }

void CollectionWindow::RedrawBanners() {
  DestroyChildren(*bannerParent);
  std::vector<Collection> collections = Collections();
  // False sorts before true, so incomplete collections come first, each group by its order. Orders
  // 1 (complete), 3 and 2 become 2, 3, 1.
  std::ranges::stable_sort(collections, {}, [](const Collection& one) { return std::pair(one.allComp, one.order); });
  for (const Collection& one : collections) {
    CollectionBanner& banner = Instantiate<CollectionBanner>(bannerParent.Get());
    banner.object.SetName(fmt::format("Collection{}", one.id));
    // Only the id is captured, because the list of collections is gone by the time of a press.
    banner.Init({*this, [this, id = one.id] { OpenCollection(id); }}, one.banner, one.allComp);
  }
}

void CollectionWindow::OpenCollection(int id) {
  // Select runs before the shop window is created, as its result is an argument. The banners are
  // redrawn on closing because a purchase may have completed a collection.
  OpenShopDetailWindow(Select(id), *itemDescriptionParent, {*this, [this] { RedrawBanners(); }});
}

void CollectionWindow::Describe(Description& d) {
  HomeGameWindow::Describe(d);
  d.Members<&CollectionWindow::bannerParent, &CollectionWindow::itemDescriptionParent>();
}

// ---- past events

auto ArchiveShopTopWindow::Collections() const -> std::vector<Collection> {
  std::vector<Collection> shops;
  for (const ArchiveShopId id : Store().user_archive_shop_info->GetActiveTimeArchiveShopIdList()) {
    const ArchiveShopTable::Info& shop = Store().archive_shop_table->GetShopInfo(id);
    const auto items = Store().archive_shop_item_table->GetArchiveShopItemInfos(id);
    // A shop counts as complete when none of its items is still on sale, which is also true of a
    // shop without items.
    shops.push_back({int(id), shop.order, shop.thumbnail, std::ranges::none_of(items, IsStillOnSale)});
  }
  return shops;
}

int ArchiveShopTopWindow::RequestedCollection() const { return int(*ShopWindow::CurrentSelectArchiveShopId); }

int ArchiveShopTopWindow::Select(int collection) {
  // RequestedCollection reads this same field, so unless it is reset, the choice counts as a
  // request at the next Init. The returned shop id is the same for all archive shops.
  ShopWindow::CurrentSelectArchiveShopId = ArchiveShopId(collection);
  return int(ItemShopId::Archive);
}

// ---- series of voices

auto SpecialVoiceShopSeriesWindow::Collections() const -> std::vector<Collection> {
  std::vector<Collection> all;
  for (const SpecialVoiceSeriesTable::Info& series : Store().specialVoiceSeriesTable->GetInfos()) {
    SpecialVoiceShopModel shop;
    shop.Initialize(series.id);
    const bool ownsAll = OwnsAll(Store().specialVoiceTable->GetSeriesList(series.id));
    // A series the player owns completely stays listed even when nothing of it is on sale.
    if (ownsAll || !shop.GetDataList().empty())  // else its sale is over or still to come
      all.push_back({series.id, series.no, series.banner_image, ownsAll});
  }
  return all;
}

int SpecialVoiceShopSeriesWindow::RequestedCollection() const {
  const HomeScreenDisplayInfo& display = *Store().homeScreenDisplayInfo;
  // A requested series takes precedence; otherwise the requested voice leads to the series it
  // belongs to.
  if (int(display.specialVoiceSeriesId) != 0) return int(display.specialVoiceSeriesId);
  return SeriesOf(int(display.specialVoiceId));
}

int SpecialVoiceShopSeriesWindow::Select(int collection) {
  ShopWindow::CurrentSelectSpecialVoiceSeriesId = SpecialVoiceSeriesId(collection);
  return int(ItemShopId::specialVoice);
}

}  // namespace Shop
