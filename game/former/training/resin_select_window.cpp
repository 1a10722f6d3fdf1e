/*
 * Runs the window in which the player chooses a spot to train at, from a list of banners or from
 * icons on a map. RedrawSpot reloads the spots, decides which tab and spot to start with and then
 * goes through ChangeCountryTab, which fills both list and map. Taps on either meet in
 * ChangeSelectResin, which keeps the two in step, and a second tap on the chosen spot opens it.
 * Once the map has settled, a delayed task tells the owner and shows any popups that are due.
 * During a forced entry, scrolling and the second tap are restricted so that the tutorial stays in
 * control.
 */
#include "former/training/resin_select_window.h"

#include "core/format.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/lookups.h"
#include "data/training/ikusei_select_info.h"
#include "data/training/user_training_data.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/scroll_view.h"
#include "framework/controls/back_key_binding.h"
#include "resources/show_sprite.h"
#include "training/entry/spots/country_tabs.h"
#include "training/entry/spots/recommendation.h"
#include "training/entry/spots/spot_dialogs.h"
#include "training/entry/spots/spot_map.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/names.h"

using namespace Home;
using namespace Manager;

static const KnownComponent<ResinSelectWindow> knownResinSelectWindow;

static const UserTrainingData& CurrentRun() { return *Store().user_training_data; }

void ResinBanner::SetInfo(const Spot& info, std::function<void()> bannerClick, TrainingTutorialGoalId) {
  // The tutorial goal is ignored: the base always gets an empty one.
  ResinNormalBanner::SetInfo(info, std::move(bannerClick), {});
  ShowSprite(*spotIcon, Format(Util::resin_square_icon_prefix, int(info.id)));
  const int cost = Store().ikusei_select_info->GetResinInfo(info.id).tp_cost;
  tpText->SetText(fmt::format("<size=16>TP</size> -{}", cost));
  lockResinText->SetText(fmt::format("RANK{}で解放", info.key_rank));
  if (IsLocked(info)) countryIcon->object.SetActive(false);
  // A spot is marked as new while it is unlocked and has no high score yet.
  newMark->SetActive(!IsLocked(info) && !HasHighScore(info.id));
}

void ResinBanner::SelectResin(bool selectingResin) { frame->SetSprite(selectingResin ? trainingBanner : normalBanner); }

void ResinBanner::Describe(Description& d) {
  ResinNormalBanner::Describe(d);
  d.Members<&ResinBanner::newMark>();
}

// ---- the window

void ResinSelectWindow::Init(std::function<void(ResinId)> openPartner, std::function<void()> backScreen,
                             std::function<void()> finishSpotAnim) {
  // The callbacks are stored and the parts initialized before RedrawSpot, which reads the
  // recommended spot and starts the timer that leads to finishSpotAnimCallback.
  openPartnerScreen = std::move(openPartner);
  finishSpotAnimCallback = std::move(finishSpotAnim);
  backButton->OnClick.Add(*this, std::move(backScreen));
  // A button's position in the list determines its tab, so the order must be that of
  // CountryTabType.
  for (size_t i = 0; i < countryTabButtons.size(); ++i)
    countryTabButtons[i]->Init(CountryTabType(i), [this, i] { ChangeCountryTab(CountryTabType(i)); });
  map->Init([this](bool isLeft) { OnClickArrow(isLeft); });
  recommendSpotSet->Init();
  RedrawSpot(false);
}

// Unlike the first drawing, this passes the current selection on instead of the spot that was
// played last.
void ResinSelectWindow::ReOpenSpot() {
  recommendSpotSet->ReOpenSpot();
  RedrawSpot(true);
}

SpotIds ResinSelectWindow::SpotsOf(CountryTabType tab) const {
  // Filters myResinList, so that has to be up to date before any tab is drawn.
  return GetSortResinIds(RowsWhere(myResinList, [tab](ResinId id) { return SpotOf(id).country == TabToKuni(tab); }));
}

void ResinSelectWindow::RedrawSpot(bool reopen) {
  myResinList = ListedSpots();
  // The event tab has the highest number, so its value equals the count of the tabs before it. The
  // bool adds one when an event is available.
  tabCount = int(CountryTabType::Event) + EventIsAvailable();
  for (const auto& button : countryTabButtons) {
    button->object.SetActive(int(button->Tab()) < tabCount);
    button->UpdateMarks(SpotsOf(button->Tab()), recommendSpotSet->selectResinId());
  }

  auto [tab, spot] = FirstFocus(Store().homeScreenDisplayInfo->GetNextIkuseiResinOrCountry(),
                                reopen ? selectedResinId : HomeScreenDisplayInfo::GetPlayedLastResin());
  // The suggested tab may be one that isn't shown now, such as that of an event when none is
  // available.
  if (int(tab) >= tabCount) tab = CountryTabType::Central;
  const SpotIds spots = SpotsOf(tab);
  // Without a suggested spot the first one of the tab is chosen. If the tab is empty too, nothing
  // is selected.
  selectedResinId = spot == ResinId{} && !spots.empty() ? spots.front() : spot;
  // Makes ChangeCountryTab see a change. Otherwise it would return early when the tab is the same
  // as before, and the new list wouldn't be drawn.
  selectedCountry = CountryTabType::NotSelected;
  map->SkipNextBackgroundAnimation();
  ChangeCountryTab(tab);
  if (!IsForcedEntry()) ScrollToSelection();
  // The window may have been closed during the delay, and then neither the callback nor the popups
  // should come.
  const auto settled = [this] {
    if (object.IsActive()) StartTask(FinishedMapAnimation());
  };
  // Spots appear one after another, so a fuller tab takes longer to settle.
  const double seconds = SpotMap::mapAnimTime + SpotMap::stagger * double(spots.size());
  // Set after ChangeCountryTab, which completes the mapTween it finds and would end this one right
  // away.
  mapTween = DelayedCall(seconds, {*this, settled}).SetUnscaled();
}

void ResinSelectWindow::OnClickArrow(bool isLeftArrow) {
  // Wraps around at both ends. Going left adds tabCount - 1 instead of subtracting 1, which keeps
  // the number from becoming negative: with five tabs, 0 leads to (0 + 4) % 5 = 4.
  ChangeCountryTab(CountryTabType((int(selectedCountry) + (isLeftArrow ? tabCount - 1 : 1)) % tabCount));
}

void ResinSelectWindow::ChangeCountryTab(CountryTabType nextTab) {
  // Stores the new tab and compares the old one in a single step, so a tap on the open tab does
  // nothing.
  if (std::exchange(selectedCountry, nextTab) == nextTab) return;
  mapTween.Complete();
  for (const auto& button : countryTabButtons) button->UpdateImage(button->Tab() == nextTab);

  const SpotIds spots = SpotsOf(nextTab);
  // Banners are reused and their number only grows. All are reset below, so those left over from a
  // longer tab don't keep their former spots.
  while (resinBanners.size() < spots.size())
    resinBanners.emplace_back(Instantiate<ResinBanner>(bannerScrollRect->content.Get()));
  for (const auto& banner : resinBanners) banner->ResetInfo();
  // Spots that haven't opened yet come last.
  for (size_t i = 0; i < spots.size() && SpotOf(spots[i]).IsStartRelease(); ++i) {
    resinBanners[i]->SetInfo(SpotOf(spots[i]), [this, id = spots[i]] { ChangeSelectResin(id, false); }, {});
    resinBanners[i]->SelectResin(spots[i] == selectedResinId);
    SpotMap::FadeIn(*resinBanners[i], i);
  }
  FixResinBannerScroll(*bannerScrollRect, nullptr);
  // The map gets all the spots of the tab, including those that haven't opened yet and so have no
  // banner.
  map->Show({.tab = nextTab,
             .spots = spots,
             .selected = selectedResinId,
             .recommended = recommendSpotSet->selectResinId(),
             .marksSelected = true,
             .onTap = [this](ResinId id) { ChangeSelectResin(id, true); }});
}

void ResinSelectWindow::ChangeSelectResin(ResinId spot, bool scrollsList) {
  // In a forced entry a tap on the selected spot selects it again and never opens it.
  if (IsForcedEntry())
    MiniTutorialController::SkipIfRunning();
  else if (spot == selectedResinId)
    return OkTrainingButton();
  selectedResinId = spot;
  for (const auto& banner : resinBanners) banner->SelectResin(banner->Id() == spot);
  for (const auto& icon : map->Icons()) {
    icon->SelectResin(icon->Id() == spot);
    icon->SetActiveParticle();
  }
  // scrollsList is true for taps on the map and false for those on a banner, which is in view
  // already. In a forced entry a tap on the map ends here, with the list and the background
  // unchanged.
  if (scrollsList && IsForcedEntry()) return;
  if (scrollsList) ScrollToSelection();
  map->SetEventBackground(SpotOf(spot).bg_name);
}

// Returns null for a spot without a banner on the current tab.
ResinBanner* ResinSelectWindow::BannerOf(ResinId spot) const {
  const auto* banner = FindRowWhere(resinBanners, [spot](const auto& one) { return one->Id() == spot; });
  return banner ? banner->Get() : nullptr;
}

void ResinSelectWindow::ScrollToSelection() { FixResinBannerScroll(*bannerScrollRect, BannerOf(selectedResinId)); }

void ResinSelectWindow::OkTrainingButton() {
  if (selectedResinId == ResinId{}) return;
  const SpotTapHandlers handlers{.chooseParty = [this] { openPartnerScreen(selectedResinId); },
                                 .redraw = {*this, [this] { RedrawSpot(false); }}};
  OpenSpot(selectedResinId, {}, false, handlers);
}

Task<> ResinSelectWindow::FinishedMapAnimation() {
  finishSpotAnimCallback();
  if (NeedsMahoushaReleasePopup()) {
    // The flag is shared with the popup's callback, so it still exists if the popup closes after
    // this task has been stopped.
    const auto isClosed = std::make_shared<bool>();
    ShowMahoushaReleasePopup(Unowned{[isClosed] { *isClosed = true; }});
    co_await Until([&] { return *isClosed; });
  }
  // Comes after the wait, so the two windows don't appear on top of each other.
  if (CurrentRun().IsIkusei() && SpotOf(CurrentRun().resin_id).IsEndRelease()) ShowEndOfSpotWindow();
}

void ResinSelectWindow::OffCanvasOverrideSorting() { map->HideIconEffects(); }

// A binding reacts to the key for as long as it exists.
void ResinSelectWindow::SetEnabledBackKeyBinding(bool enabled) {
  // Both conditions check the present state, so repeated calls with the same value neither add a
  // second binding nor destroy one twice.
  if (enabled && !backKeyBinding) backKeyBinding = backButton->object.Add<BackKeyBinding>();
  if (!enabled && backKeyBinding) Destroy(*std::exchange(backKeyBinding, nullptr));
}

// ---- for tutorials

static Ref<Object> ObjectOf(const SpotView* view) { return view ? Ref<Object>(view->object) : nullptr; }

// The banner comes first, then the icon on the map. Either is null if the current tab doesn't show
// the spot.
std::array<Ref<Object>, 2> ResinSelectWindow::GetSelectedResin(ResinId spot) const {
  return {ObjectOf(BannerOf(spot)), ObjectOf(map->IconOf(spot))};
}

Object* ResinSelectWindow::GetSelectedResinBanner(ResinId spot) const {
  if (const ResinBanner* banner = BannerOf(spot)) return &banner->object;
  // Falls back on the first banner, so the result is null only when no banner has been created
  // yet.
  return resinBanners.empty() ? nullptr : &resinBanners.front()->object;
}

std::array<Ref<Object>, 2> ResinSelectWindow::GetKobetsuRectTransforms() const { return {resinIconParent, bottomUi}; }

// Call this before the two methods for the icon layer, which find their icon by the spot that is
// stored here. It also turns the list's scrolling off.
void ResinSelectWindow::SetForceTutorialBannerScroll(ResinId spot) {
  bannerScrollRect->SetOn(false);
  tutorialNextSelectResinId = spot;
}

void ResinSelectWindow::SetForceTutorialIconLayer() {
  if (ResinIcon* icon = map->IconOf(tutorialNextSelectResinId)) icon->SetTutorialLayer();
}

// Looks the icon up again, so the tab and the stored spot must be the same as when the layer was
// set.
void ResinSelectWindow::ResetForceTutorialIconLayer() {
  if (ResinIcon* icon = map->IconOf(tutorialNextSelectResinId)) icon->ResetTutorialLayer();
}

void ResinSelectWindow::Describe(Description& d) {
  using T = ResinSelectWindow;
  d.Members<&T::map, &T::backButton, &T::backKeyBinding, &T::recommendSpotSet, &T::countryTabButtons,
            &T::bannerScrollRect, &T::okButton, &T::resinIconParent, &T::bottomUi, &T::OkTrainingButton>();
}
