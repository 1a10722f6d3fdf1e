/*
 * Builds a banner for each listed shop and takes the player from a banner to its goods. Init
 * creates the banners and then opens a shop at once if another screen asked for one, through
 * DirectBannerId or the home screen's display info. After a purchase UpdateBannerInfo fills the
 * existing banners again, but neither adds nor removes one. Two ways back are kept apart: the
 * static WayBack for leaving the opened shop, and the member wayBack for leaving the list.
 */
#include "home/shop/items/shop_list_window.h"

#include "data/events/event_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/items/owned_ids.h"
#include "data/items/rewards.h"
#include "data/master/server_now.h"
#include "data/master/time_manage_table.h"
#include "data/player/tutorial_util.h"
#include "data/shops/archive_shop.h"
#include "framework/keep_current.h"
#include "home/shop/items/collection_windows.h"
#include "home/shop/items/shop_window.h"
#include "home/shop/voices/special_voice_shop_model.h"
#include "home/tabs/menu_game_screen.h"
#include "resources/dialogs.h"
#include "resources/show_sprite.h"
#include "util/time_texts.h"

using namespace Manager;
using namespace Shop;

static const MenuWindow<ShopListWindow> entry(MenuEntry::item_shop);

static bool IsPhonographLocked() { return TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::phonograph); }

// ---- a banner

static Colour GetColor(std::string_view colorString) {
  // White serves both an empty and a malformed text. The catch returns a new value, so a colour
  // that was half read before the exception is dropped.
  Colour colour{1, 1, 1};
  try {
    if (!colorString.empty()) ReadValue(colorString, colour);
  } catch (const BadValue&) {
    return {1, 1, 1};
  }
  return colour;
}

// Returns an empty text if none of the shop's sets ends.
static std::string LongestTimeLeft(int shopId) {
  // Min marks a set without an end and loses against each real date: Min, 3 May and 9 May give 9
  // May. Min is left over only if no set ends or the shop has no sets.
  DateTime end = DateTime::Min;
  for (const ItemShopInfo::Info& set : SetsOf(shopId)) end = std::max(end, set.end_date);
  return end == DateTime::Min ? "" : TimeText::Left(Store().GetTimeDifference(end));
}

// Returns the text below the banner; empty if it has none.
static std::string TimeLineOf(int shopId) {
  constexpr int winnerRenewal = 3;
  const std::string renewal = "次回の商品ラインナップ更新  :  ";
  // Depends on the order of ItemShopId, as the whole range from en to tradestone gets this text.
  // Only the month is computed: for June it ends in "6/1  4:00".
  if (shopId >= int(ItemShopId::en) && shopId <= int(ItemShopId::tradestone))
    return fmt::format("{}{}/1  4:00", renewal, LineUpStart(ServerNow(), 1).Month());
  if (shopId == int(ItemShopId::trainingWinnerRank))
    return renewal + Store().time_manage_table->GetTime(winnerRenewal).ToText("MM/dd HH:mm");
  for (const ItemShopId timeless :
       {ItemShopId::Phonograph, ItemShopId::collaboration, ItemShopId::Archive, ItemShopId::specialVoice})
    if (shopId == int(timeless)) return "";
  // The upper bound is excluded: 1999 has no line, while 2000 goes on to the time left.
  if (shopId >= ItemShopBanner::SpecialShopID && shopId < ItemShopBanner::PremiumShopID) return "";
  return LongestTimeLeft(shopId);
}

// Runs again on the same banner after a purchase, so it sets each state both on and off. BannerId
// has to be assigned before the time, the lock and the stock are worked out, because those methods
// read it.
void ItemShopBanner::SetBanner(const ItemShopBannerTable::Info& info, Object& itemWinParent) {
  _itemWinParent = itemWinParent;
  BannerId = info.id;
  object.SetName(fmt::format("Shop{}", info.id));
  ShowSprite(*bannerImage, info.thumb);
  // The callback keeps its own copy of the row, because in Init the reference points into a vector
  // that ends with that function.
  KeepCurrent(object, [this, info] { ShowTime(info); });
  dontButtonTouchCurtain->SetActive(IsLocked() || IsSoldOut());
  soldOutStamp->SetActive(!IsLocked());
}

void ItemShopBanner::ShowTime(const ItemShopBannerTable::Info& info) {
  const std::string line = TimeLineOf(BannerId);
  remainTimeText->SetText(line);
  timePlate->object.SetActive(!line.empty());
  timePlate->object.SetSize({line.starts_with("あと") ? 120.f : 350.f, timePlate->object.Size().y});
  remainTimeText->SetColour(GetColor(info.days_left_color));
}

bool ItemShopBanner::IsLocked() const { return BannerId == int(ItemShopId::Phonograph) && IsPhonographLocked(); }

// A shop without sets counts as sold out, because all_of is true for an empty range.
bool ItemShopBanner::IsSoldOut() const {
  if (BannerId == int(ItemShopId::Archive)) return false;
  if (BannerId == int(ItemShopId::specialVoice)) return OwnsAll(Store().specialVoiceTable->GetInfos());
  return std::ranges::all_of(SetsOf(BannerId), [this](const ItemShopInfo::Info& set) {
    // For music, ownership decides instead of the number left: a set with left_num 1 still counts
    // as sold if the player has its first reward.
    if (BannerId != int(ItemShopId::bgm)) return set.left_num == 0;
    const RewardInfo music = FirstRewardOf(Store().item_shop_table->GetSingleSet(set.id).reward_groupId);
    return Store().bgm_info->HasBgm(BgmId(music.id));
  });
}

void ItemShopBanner::OnCover() {
  if (IsLocked()) ReleaseConditionWin::OpenPhonographConditionWin();
}

void ItemShopBanner::OnButton() {
  Object* const parent = _itemWinParent.Get();
  if (BannerId == int(ItemShopId::specialVoice))
    return Instantiate<SpecialVoiceShopSeriesWindow>(parent).SetUp([] {
      // Looks up the list when the callback runs, and does nothing if there is none by then.
      if (ShopListWindow::Instance) ShopListWindow::Instance->UpdateBannerInfo();
    });
  if (BannerId == int(ItemShopId::Archive)) return Instantiate<ArchiveShopTopWindow>(parent).SetUp({});
  OpenShopDetailWindow(BannerId, *parent);
}

void ItemShopBanner::Describe(Description& d) {
  using T = ItemShopBanner;
  d.Members<&T::bannerImage, &T::timePlate, &T::remainTimeText, &T::dontButtonTouchCurtain, &T::soldOutStamp,
            &T::OnButton, &T::OnCover>();
}

// ---- the list

static bool IsListed(const ItemShopBannerTable::Info& banner) {
  // Special and unknown rows are dropped, with two exceptions: the special voices, and the archive
  // while it has an active item.
  if (banner.special_shop || !ItemShopBannerTable::Exists(banner.id))
    return banner.id == int(ItemShopId::specialVoice) ||
           (banner.id == int(ItemShopId::Archive) && Store().user_archive_shop_info->CheckActiveTimeArchiveShopItem());
  const EventInfo& events = *Store().event_info;
  // A row with event id 0 is tied to no replay event. Otherwise one of three is enough: the event
  // is completed, it is the current one, or a set is flagged as selected.
  return int(banner.multiple_event_id) == 0 || events.IsCompletedMultipleReplayEvent(banner.multiple_event_id) ||
         events.GetMultipleReplayId() == banner.multiple_event_id ||
         std::ranges::any_of(SetsOf(banner.id), &ItemShopInfo::Info::multiple_replay_selected_flag);
}

bool ShopListWindow::IsLinkOpen(std::string_view link) {
  const std::optional<int> id = Strings::ToInt(link);
  const auto isShop = [id](const ItemShopBannerTable::Info& banner) { return banner.id == id && IsListed(banner); };
  // A link that isn't a number passes as open. For a number, IsListed applies the same test as
  // Init, so the answer matches the banners that the list would create.
  return !id || std::ranges::any_of(Store().item_shop_banner_table->GetList(), isShop);
}

void ShopListWindow::RequestArchiveShop(ArchiveShopId shop) {
  DirectBannerId = int(ItemShopId::Archive);
  ShopWindow::CurrentSelectArchiveShopId = shop;
}

void ShopListWindow::Init() {
  Instance = this;
  // Takes the callback out of the static, so that a later list opened in another way doesn't
  // inherit it.
  wayBack = std::exchange(*ListWayBack, nullptr);
  const std::vector<ItemShopBannerTable::Info> banners = Store().item_shop_banner_table->GetList();
  for (const ItemShopBannerTable::Info& banner : banners | std::views::reverse) {
    if (!IsListed(banner)) continue;
    _bannerList.push_back(Instantiate<ItemShopBanner>(bannerParent.Get()));
    _bannerList.back()->SetBanner(banner, *itemWinParent);
  }
  // Has to follow the loop, because SelectBanner searches the banners created there.
  OpenRequestedShop();
}

void ShopListWindow::OpenRequestedShop() {
  const HomeScreenDisplayInfo& display = *Store().homeScreenDisplayInfo;
  // A shop in the display info overrides the one requested through DirectBannerId.
  if (display.GetShopCurrentId() != HomeScreenDisplayInfo::noItemShop) DirectBannerId = display.GetShopCurrentId();
  if (DirectBannerId == int(ItemShopId::Phonograph) && IsPhonographLocked()) {
    ReleaseConditionWin::OpenPhonographConditionWin();
    DirectBannerId = int(ItemShopId::event_);
  }
  const bool leadsToVoices = int(display.specialVoiceId) != 0 || int(display.specialVoiceSeriesId) != 0;
  if (DirectBannerId == -1 && !leadsToVoices) {
    // Without a requested shop, an old way back must not run when the player closes a shop opened
    // by a tap.
    WayBack = nullptr;
    return;
  }
  ShowListLater();
  if (DirectBannerId != -1) SelectBanner(DirectBannerId);
  if (leadsToVoices) SelectBanner(int(ItemShopId::specialVoice));
}

// Hides the list at first, because it would be visible through the shop while both fade in.
void ShopListWindow::ShowListLater() {
  constexpr double secondsToOpen = 0.25;
  const auto show = [this](bool isShown) {
    for (const Ref<Object>& part : list) part->SetActive(isShown);
  };
  show(false);
  DelayedCall(*this, secondsToOpen, [show] { show(true); });
}

void ShopListWindow::InnerClose() {
  WayBack = nullptr;
  HomeGameWindow::InnerClose();
}

void ShopListWindow::GoBack() {
  // Emptied before the call, so the callback runs at most once.
  if (const auto goBack = std::exchange(wayBack, nullptr)) goBack();
}

void ShopListWindow::SelectBanner(int id) {
  for (const auto& banner : _bannerList)
    if (banner->BannerId == id) banner->OnButton();
  // Reset even if no banner matched, or the next list would try the same request again.
  DirectBannerId = -1;
}

void ShopListWindow::UpdateBannerInfo() {
  for (const ItemShopBannerTable::Info& info : Store().item_shop_banner_table->GetList())
    for (const auto& banner : _bannerList)
      if (banner->BannerId == info.id) banner->SetBanner(info, *itemWinParent);
}

void ShopListWindow::Describe(Description& d) {
  HomeGameWindow::Describe(d);
  d.Members<&ShopListWindow::list, &ShopListWindow::bannerParent, &ShopListWindow::itemWinParent,
            &ShopListWindow::GoBack>();
}
