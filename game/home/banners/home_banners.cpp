/*
 * Runs the carousel, the pack banner and the event button. The carousel gets its list from Show
 * and keeps one index into it; a timer or a drag moves that index, fills the waiting cell and
 * slides both cells by one width. The pack banner picks the pack that ends first and counts down
 * to its end. The event button reloads its picture only when the chosen event changes.
 */
#include "home/banners/home_banners.h"

#include "data/caulis/event_caulis_event_info.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/master/server_now.h"
#include "data/shops/mana_shop.h"
#include "engine/input/pointer.h"
#include "engine/templates/templates.h"
#include "events/reprint/reprint_window.h"
#include "home/banners/banner_links.h"
#include "resources/show_sprite.h"
#include "shell/base_banner.h"
#include "shell/destinations.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "shell/preload.h"
#include "util/names.h"
#include "util/time_texts.h"

using namespace Manager;

static const KnownComponent<HomeBannerController> knownCarousel;
static const KnownComponent<BannerCarousel> knownBase;
static const KnownComponent<RankPackBanner> knownPack;
static const KnownComponent<HomeEventStart> knownEvent;

// ---- the carousel

constexpr double inte_banner_wait_time = 2.4, banner_speed_val = 0.4;

void HomeBannerController::Init() {
  std::vector<Banner> banners;
  for (const auto& banner : Store().home_banner_info->GetList()) {
    if (!Home::GoTo::IsOpen(banner.type, banner.linkID)) continue;
    // The lambda holds its own copy of the banner, since it is called long after this loop has
    // ended.
    banners.push_back({banner.id, banner.bannerName, banner.pickUpCharaId, banner.fukkokuFlag == 1,
                       [banner] { Home::FollowBannerLink(banner.type, banner.linkID); }});
  }
  Show(std::move(banners));
}

void BannerCarousel::Show(std::vector<Banner> banners) {
  banner_info_list = std::move(banners);
  object.SetActive(!banner_info_list.empty());
  if (banner_info_list.empty()) return;
  // A slide that is still running would go on moving the cells after they are put back below, and
  // Swap would refuse to turn until it ended.
  swap.Kill();
  actual_banner_id = 0;
  dummy_index = 0;
  MainBanners[0]->object.SetAnchoredPosition({0, 0});
  MainBanners[1]->object.SetAnchoredPosition({object.Size().x, 0});
  for (const Ref<BaseBanner>& cell : MainBanners) Fill(*cell);
  RestartTimer();
}

void BannerCarousel::Fill(BaseBanner& cell) {
  const auto& banner = banner_info_list[size_t(actual_banner_id)];
  // The index is read when the player taps, not when the cell is filled, so the action is that of
  // the banner current at that moment.
  const auto TapBanner = [this] {
    auto(banner_info_list.at(size_t(actual_banner_id)).action)();
  };  // works on a copy, because the action may refill the list
  cell.object.SetName(fmt::format("Banner{}", banner.id));
  cell.SetInit(banner.id, banner.picture, banner.pickUpCharaId, banner.isReprint, false, {*this, TapBanner});
  // Show fills each cell in turn, so listeners hear index 0 more than once when a new list
  // arrives.
  turned.Raise(actual_banner_id);
}

void BannerCarousel::RestartTimer() {
  // The old timer is stopped first so that two never run together. With a single banner, or while
  // the object is inactive, none is started; OnEnable tries again later.
  BannerAnimCor.Stop();
  if (banner_info_list.size() > 1 && object.IsActive()) BannerAnimCor = StartRoutine(BannerSlideAnimation());
}

Task<> BannerCarousel::BannerSlideAnimation() {
  for (;;) {
    co_await Seconds(inte_banner_wait_time);
    // Calls Swap and not SlideBanner, which would restart the timer and so stop this very routine.
    Swap(1);
  }
}

void BannerCarousel::Swap(int offset) {
  // A turn requested during a slide is dropped, not queued. One drag sends many events, and this
  // keeps them from turning several banners at once.
  if (swap.IsPlaying()) return;
  const int count = int(banner_info_list.size());
  // Adding count keeps the sum from going below zero: with 3 banners, going back from index 0
  // gives (0 - 1 + 3) % 3 = 2, the last one.
  actual_banner_id = (actual_banner_id + offset + count) % count;
  BaseBanner &leaving = *MainBanners[dummy_index], &coming = *MainBanners[1 - dummy_index];
  dummy_index = 1 - dummy_index;
  // Fill reads actual_banner_id, so the index must already be the new one.
  Fill(coming);
  // With a width of 300, the next banner slides from 300 to 0 while the old one goes from 0 to
  // -300. For the previous banner, both signs are reversed.
  const float from = offset > 0 ? object.Size().x : -object.Size().x;
  coming.object.SetAnchoredPosition({from, 0});
  swap = Sequence(*this)
             .Append(MoveAnchoredXTo(coming.object, 0, banner_speed_val))
             .Join(MoveAnchoredXTo(leaving.object, -from, banner_speed_val));
}

void BannerCarousel::SlideBanner(int offset) {
  if (banner_info_list.size() < 2) return;
  Swap(offset);
  // Gives the player the full waiting time after a drag before the carousel turns by itself again.
  RestartTimer();
}

void BannerCarousel::OnDrag(PointerEvent& event) {
  if (event.delta.x != 0) SlideBanner(event.delta.x < 0 ? 1 : -1);
}

void BannerCarousel::Describe(Description& d) { d.Members<&BannerCarousel::MainBanners>(); }

// ---- packs

bool RankPackBanner::Refresh() {
  std::vector<ManaShopPackInfo::Info> packs = Store().ManaShopPackInfo->GetInfo();
  // A pack whose end is exactly now counts as over.
  std::erase_if(packs, [now = ServerNow()](const auto& pack) { return pack.EndTime <= now; });
  object.SetActive(!packs.empty());
  if (packs.empty()) return false;
  // Needs at least one pack, which the return above ensures.
  const auto& first = *std::ranges::min_element(packs, {}, &ManaShopPackInfo::Info::EndTime);
  endTime = first.EndTime;
  ShowSprite(*picture, first.IsRankUpType ? Util::pack_home_banner : Util::archive_home_banner);
  return true;
}

void RankPackBanner::OnUpdate() {
  const TimeSpan left = Store().GetTimeDifference(endTime);
  // Once no time is left, the main screen takes over and the text is not updated, so it never
  // shows a negative time.
  if (left <= TimeSpan()) return HomeSceneController::Instance()->home_screen->RankPackBanner();
  remainingTimeText->SetText("<size=12>あと</size>" + TimeText::HoursAndMinutes(left));
}

void RankPackBanner::OpenShop() { Store().OpenManaIshiShop(Home::ManaShopTabType::Pack, false); }

void RankPackBanner::Describe(Description& d) {
  using T = RankPackBanner;
  d.Members<&T::picture, &T::remainingTimeText, &T::OpenShop>();
}

// ---- the event

void HomeEventStart::Init() {
  object.SetActive(Store().event_info->IsEvent());
  ShowPicture();
}

void HomeEventStart::Refresh() {
  const MultipleReplayEventId chosen = Store().event_info->GetMultipleReplayId();
  // Stores the new choice and compares the old one with it in one step, so an unchanged event does
  // not load its picture again.
  if (std::exchange(multipleReplayEventId, chosen) != chosen) ShowPicture();
  bikkuri->SetActive(Store().event_info->IsCaulisEvent() && Store().EventCaulisEventInfo->HaveEndExploreSlot());
}

void HomeEventStart::ShowPicture() {
  const EventInfo& events = *Store().event_info;
  if (events.IsEvent()) ShowSprite(*image, Home::EventButtonName(events), {*this, [this] { image->SetNativeSize(); }});
}

void HomeEventStart::Open() { HomeSceneController::Instance()->ChangeScreen("Event"); }
void HomeEventStart::OpenMultipleReplayEventWindow() {
  Instantiate<Events::ReprintEventWindow>(HomeSceneController::Instance()->ScreenRect.Get()).Open();
}

void HomeEventStart::Describe(Description& d) {
  using T = HomeEventStart;
  d.Members<&T::image, &T::bikkuri, &T::Open>();
}
