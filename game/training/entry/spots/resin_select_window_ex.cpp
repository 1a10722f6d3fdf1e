/*
 * Keeps the map, the list of banners and the country strip on the same tab. RedrawSpot loads the
 * spots, picks a tab and clicks it in the strip; the strip calls back into SelectCountry, which
 * fills the banners, shows the map and schedules FinishedMapAnimation. The map's arrows go through
 * the strip too, so SelectCountry is where the display changes. Taps on icons and banners meet in
 * TryToOpenResin, which hands OpenSpot the ways to go on. Banners are pooled and refilled, so they
 * must be reset before reuse.
 */
#include "training/entry/spots/resin_select_window_ex.h"

#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/lookups.h"
#include "data/player/tutorial_util.h"
#include "data/training/user_training_data.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/scroll_view.h"
#include "framework/controls/back_key_binding.h"
#include "training/entry/spots/country_tabs.h"
#include "training/entry/spots/recommendation.h"
#include "training/entry/spots/spot_dialogs.h"
#include "training/entry/spots/spot_map.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/names.h"

using namespace Home;
using namespace Ikusei::IkuseiUtil;
using namespace Manager;
using TutorialUtil::KobetsuType;
using TutorialUtil::NeedKobetsuTutorial;

namespace {

const UserTrainingData& Run() { return *Store().user_training_data; }

// The spot for which the party screen was opened last.
ResinId SelectedResinId() {
  // An id that isn't positive means that no spot has been opened, and the courtyard's spot stands
  // in.
  const ResinId spot = party::IkuData().start.openResinId;
  return int(spot) > 0 ? spot : Util::MagicalHouseResinId;
}

std::string_view TitleOf(CountryTabType tab) {
  if (tab == CountryTabType::Event) return "イベント";
  return tab == CountryTabType::Courtyard ? "魔法舎中庭" : DataManager::GetCountryName(TabToKuni(tab));
}

}  // namespace

void ResinSelectWindowEx::Init(ChooseSpot openPartner, std::function<void()> backScreen,
                               std::function<void()> finishSpotAnim) {
  using enum CountryTabType;
  ReportRunThatCannotGoOn();
  openPartnerScreen = std::move(openPartner);
  finishSpotAnimCallback = std::move(finishSpotAnim);
  backButton->OnClick.Add(*this, std::move(backScreen));
  // Has to precede RedrawSpot, because the tab marks and the map ask it for the recommended spot.
  recommendSpotSet->Init();
  map->Init([this](bool isLeft) { OnClickArrow(isLeft); });
  // This is the order of the strip, not that of the enum. As the strip wraps, the left arrow leads
  // from Courtyard to South.
  countryScrollRectEx->Init({Courtyard, Event, Central, North, East, West, South},
                            [this](CountryTabType tab) { SelectCountry(tab); });
  RedrawSpot(false);
}

// Does nothing unless a run is under way. The cases are tried in order and one window at most
// opens, so an unfinished tutorial in another spot takes precedence over a spot that has ended,
// and that over a forced update.
void ResinSelectWindowEx::ReportRunThatCannotGoOn() {
  if (!Run().IsIkusei()) return;
  if (NeedKobetsuTutorial(KobetsuType::Ikusei) && Run().resin_id != Util::MagicalHouseResinId)
    ShowOldTutorialWindow();
  else if (SpotOf(Run().resin_id).IsEndRelease())
    ShowEndOfSpotWindow();
  else if (Run().IsForceUpdate())
    ShowUpdateWindow();
}

void ResinSelectWindowEx::ReOpenSpot() {
  // Comes first so that RedrawSpot marks the tabs and the map with the spot now recommended.
  recommendSpotSet->ReOpenSpot();
  RedrawSpot(true);
}

void ResinSelectWindowEx::OffCanvasOverrideSorting() { map->HideIconEffects(); }
void ResinSelectWindowEx::DisableBackKey() {
  if (backKeyBinding) Destroy(*backKeyBinding);
}

void ResinSelectWindowEx::RedrawSpot(bool reopen) {
  myResinList = ListedSpots();
  // On a return, the spot whose party screen was opened last is passed on; otherwise, it is the
  // spot played last.
  SpotFocus focus = FirstFocus(Store().homeScreenDisplayInfo->GetNextIkuseiResinOrCountry(),
                               reopen ? SelectedResinId() : HomeScreenDisplayInfo::GetPlayedLastResin());
  // The event may have ended since Init. Its button must go before the check below, so that a
  // focus on it is dropped.
  if (!EventIsAvailable()) countryScrollRectEx->Remove(CountryTabType::Event);
  // ClickButton ignores a tab without a button, which would leave the window with no tab selected.
  if (!countryScrollRectEx->Has(focus.tab)) focus = {};

  // Killed, not completed: SelectCountry completes a pending tween, and that would use up the
  // isRedraw set below before the new animation has run.
  mapTween.Kill();
  // SelectCountry returns at once for the tab it already shows, so without this a return to the
  // same country would redraw nothing.
  selectedCountry = CountryTabType::NotSelected;
  isRedraw = reopen;
  map->SkipNextBackgroundAnimation();
  countryScrollRectEx->ClickButton(focus.tab);
  UpdateDrawCountryTabMark();
  if (IsForcedEntry()) return;
  // Must follow ClickButton, since ResinBanners depends on the tab selected there. An empty focus
  // passes null even if some banner matches it.
  const auto* banner = FindRowWhere(ResinBanners(), [&](const auto& one) { return one->Id() == focus.spot; });
  FixResinBannerScroll(BannerList(), banner && focus.spot != ResinId{} ? banner->Get() : nullptr);
}

void ResinSelectWindowEx::UpdateDrawCountryTabMark() {
  for (const auto& button : countryScrollRectEx->Buttons())
    button->UpdateMarks(GetOpenResinIdsInCountry(myResinList, TabToKuni(button->Tab())),
                        recommendSpotSet->selectResinId());
}

ScrollView& ResinSelectWindowEx::BannerList() const {
  return IsCourtyard() ? *resinCourtyardBannerScrollView : *resinBannerScrollView;
}

// ---- changing the tab

void ResinSelectWindowEx::OnClickArrow(bool isLeftArrow) {
  VerticalTabScrollRectEx& tabs = *countryScrollRectEx;
  // Goes through the strip rather than straight to SelectCountry, so that the strip scrolls and
  // lights the new tab as well. While no tab is selected there is no neighbour, and the arrow does
  // nothing.
  if (const auto* next = isLeftArrow ? tabs.GetPreviousButton(selectedCountry) : tabs.GetNextButton(selectedCountry))
    tabs.ClickButton(next->Tab());
}

void ResinSelectWindowEx::SelectCountry(CountryTabType tab) {
  // The strip may report the same tab twice, for a tap and for the scroll that follows; a repeat
  // must not restart the animation.
  if (tab == selectedCountry) return;
  // Completed rather than killed, so that a callback still due after a return isn't lost when the
  // player changes tabs quickly.
  mapTween.Complete();
  // Set before the views are touched, because IsCourtyard and BannerList read it.
  selectedCountry = tab;
  SpotIds spots = GetSortResinIds(GetOpenResinIdsInCountry(myResinList, TabToKuni(tab)));
  // The courtyard shows one spot. The check for empty matters, as resize(1) would add a blank id
  // to an empty list.
  if (IsCourtyard() && !spots.empty()) spots.resize(1);

  countryName->SetText(std::string(TitleOf(tab)));
  resinBannerScrollView->object.SetActive(!IsCourtyard());
  resinCourtyardBannerScrollView->object.SetActive(IsCourtyard());
  resinCourtyardDetail->SetActive(IsCourtyard());
  courtyardReadCompletedText->SetText(ReadPercentText(SpotOf(Util::MagicalHouseResinId)));
  // Both pools are cleared because a pool never shrinks: after a country with 8 spots, one with 5
  // leaves three banners over that must not keep their old spot.
  for (const Banners* pool : {&resinNormalBanners, &resinCourtyardBanners})
    for (const auto& banner : *pool) banner->ResetInfo();
  const size_t banners = IsCourtyard() ? ShowCourtyardBanners(spots) : ShowCountryBanners(spots);
  FixResinBannerScroll(BannerList(), nullptr);

  const auto onIconTap = [this](ResinId id) {
    if (IsForcedEntry()) MiniTutorialController::SkipIfRunning();
    TryToOpenResin(id, {});
  };
  map->Show({.tab = tab,
             .spots = spots,
             .selected = SelectedResinId(),
             .recommended = recommendSpotSet->selectResinId(),
             .onTap = onIconTap});
  // The courtyard can have more banners than spots, so the longer row sets the time: 1 spot and 4
  // banners wait for mapAnimTime plus 4 times stagger.
  const double seconds = SpotMap::mapAnimTime + SpotMap::stagger * double(std::max(spots.size(), banners));
  mapTween = DelayedCall(seconds, {*this, [this] { FinishedMapAnimation(); }}).SetUnscaled();
}

// Adds banners only when the pool is too small, and returns the number filled, from which the
// caller works out the animation's length.
size_t ResinSelectWindowEx::ShowCountryBanners(const SpotIds& resinIds) {
  while (resinNormalBanners.size() < resinIds.size())
    resinNormalBanners.emplace_back(Instantiate<ResinNormalBanner>(resinBannerScrollView->content.Get()));
  for (size_t i = 0; i < resinIds.size(); ++i) FillBanner(*resinNormalBanners[i], i, resinIds[i], {});
  return resinIds.size();
}

// All banners show the same spot; the k-th reward banner is for goal k.
size_t ResinSelectWindowEx::ShowCourtyardBanners(const SpotIds& resinIds) {
  if (resinIds.empty() || !SpotOf(resinIds[0]).IsStartRelease()) return 0;
  // Made once and then reused, so the set of banners stays as it was at the first visit to the
  // courtyard.
  if (resinCourtyardBanners.empty()) CreateTutorialResinBanners();
  int rewardGoal = 0;
  for (size_t i = 0; i < resinCourtyardBanners.size(); ++i) {
    ResinBaseBanner& banner = *resinCourtyardBanners[i];
    // The plain banner takes no number: one plain banner and three reward banners get Forced, 1, 2
    // and 3. This relies on the goals' ids running from 1 without gaps.
    const bool hasReward = dynamic_cast<ResinCourtyardRewardBanner*>(&banner) != nullptr;
    FillBanner(banner, i, resinIds[0],
               hasReward ? TrainingTutorialGoalId(++rewardGoal) : TrainingTutorialGoalId::Forced);
  }
  return resinCourtyardBanners.size();
}

void ResinSelectWindowEx::CreateTutorialResinBanners() {
  Object* parent = resinCourtyardBannerScrollView->content.Get();
  // Goes in first so that it stands above the reward banners.
  if (!IsIkuseiTutorialFinished()) resinCourtyardBanners.emplace_back(Instantiate<ResinCourtyardBanner>(parent));
  const auto goals = IdsWhere(Store().training_tutorial_goal_table->GetAllData(),
                              [](const auto& goal) { return goal.type != TrainingTutorialGoalType::Forced; });
  if (goals.size() <= resinCourtyardBanners.size()) return;
  for (size_t i = 0; i < goals.size(); ++i)
    resinCourtyardBanners.emplace_back(Instantiate<ResinCourtyardRewardBanner>(parent));
}

// The tap captures the id and goal by value, as the caller's list is gone by the time the player
// taps. The place in the list sets when the banner fades in.
void ResinSelectWindowEx::FillBanner(ResinBaseBanner& banner, size_t place, ResinId id, TrainingTutorialGoalId goal) {
  banner.SetInfo(SpotOf(id), [this, id, goal] { TryToOpenResin(id, goal); }, goal);
  SpotMap::FadeIn(banner, place);
}

void ResinSelectWindowEx::FinishedMapAnimation() {
  // The exchange must stay first: behind another condition, || could skip it and leave isRedraw
  // set for a later change of tab.
  const bool isDue = std::exchange(isRedraw, false) || IsForcedEntry() || NeedKobetsuTutorial(KobetsuType::IkuseiSpot);
  // If the window was hidden during the animation, nothing runs, and the callback isn't made up
  // for later.
  if (!isDue || !object.IsActive()) return;
  finishSpotAnimCallback();
  if (NeedsMahoushaReleasePopup()) ShowMahoushaReleasePopup();
}

// ---- taps

void ResinSelectWindowEx::TryToOpenResin(ResinId resinId, TrainingTutorialGoalId goalId) {
  // The redraw passes false, so it doesn't make the finish callback due as a return would.
  OpenSpot(resinId, goalId, IsRunOver(),
           {.chooseParty = [=, this] { openPartnerScreen(resinId, goalId); },
            .redraw = {*this, [this] { RedrawSpot(false); }}});
}

void ResinSelectWindowEx::OpenCourtyardDetail() {
  if (!IsRunOver()) OnClickDetailButton(SpotOf(Util::MagicalHouseResinId));
}

// ---- for tutorials

ResinBaseBanner* ResinSelectWindowEx::GetResinBannerIndex(size_t index) const {
  return index < ResinBanners().size() ? ResinBanners()[index].Get() : nullptr;
}

// Locks the list of the tab shown at the time, so the tab must be selected before. Nothing here
// unlocks it again.
void ResinSelectWindowEx::SetForceTutorialBannerScroll(ResinId nextSelectResinId) {
  BannerList().SetOn(false);
  tutorialNextSelectResinId = nextSelectResinId;
}

void ResinSelectWindowEx::SetForceTutorialIconLayer() {
  if (ResinIcon* icon = map->IconOf(tutorialNextSelectResinId)) icon->SetTutorialLayer();
}

// Finds the icon by the same stored id, so that id and the tab must not change between lifting the
// icon and this call, or the icon stays lifted.
void ResinSelectWindowEx::ResetForceTutorialIconLayer() {
  if (ResinIcon* icon = map->IconOf(tutorialNextSelectResinId)) icon->ResetTutorialLayer();
}

void ResinSelectWindowEx::Describe(Description& d) {
  using T = ResinSelectWindowEx;
  d.Members<&T::map, &T::backButton, &T::backKeyBinding, &T::countryScrollRectEx, &T::recommendSpotSet,
            &T::resinBannerScrollView, &T::resinCourtyardBannerScrollView, &T::resinCourtyardDetail,
            &T::courtyardReadCompletedText, &T::countryName, &T::OpenCourtyardDetail>();
}
