// ResinSelectWindowEx: the window in which the player chooses the spot of a run, or a goal of the courtyard. It shows
// one country at a time, on the map and as a list.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"
#include "training/entry/spots/spot_util.h"

class BackKeyBinding;
class RecommendSpotSet;
class ResinBaseBanner;
class ScrollView;
class SpotMap;
class Text;
class VerticalTabScrollRectEx;
class Z8Button;

class ResinSelectWindowEx : public Component {
 public:
  using ChooseSpot = std::function<void(Manager::ResinId, Manager::TrainingTutorialGoalId)>;

  // finishSpotAnimCallback: the map has finished moving, after a return to this window or, during a tutorial, after any
  // change.
  void Init(ChooseSpot openPartnerScreen, std::function<void()> backScreen,
            std::function<void()> finishSpotAnimCallback);
  void ReOpenSpot();                // call it when the player returns to this window
  void OffCanvasOverrideSorting();  // call it before another window opens above this one
  void DisableBackKey();

  // ---- for tutorials
  ResinBaseBanner* GetResinBannerIndex(size_t index) const;  // in the tab that is shown; null if there are fewer
  // Locks the list, and names the spot whose icon SetForceTutorialIconLayer lifts above the tutorial's curtain.
  void SetForceTutorialBannerScroll(Manager::ResinId nextSelectResinId);
  void SetForceTutorialIconLayer();
  void ResetForceTutorialIconLayer();

  static void Describe(Description& d);

 private:
  using Banners = std::vector<Ref<ResinBaseBanner>>;

  static void ReportRunThatCannotGoOn();
  void RedrawSpot(bool reopen);
  void UpdateDrawCountryTabMark();
  void OnClickArrow(bool isLeftArrow);
  void SelectCountry(Home::CountryTabType tab);
  size_t ShowCountryBanners(const Home::SpotIds& resinIds);
  size_t ShowCourtyardBanners(const Home::SpotIds& resinIds);
  void CreateTutorialResinBanners();
  void FillBanner(ResinBaseBanner& banner, size_t place, Manager::ResinId id, Manager::TrainingTutorialGoalId goal);
  void FinishedMapAnimation();
  void TryToOpenResin(Manager::ResinId resinId, Manager::TrainingTutorialGoalId goalId);
  void OpenCourtyardDetail();

  bool IsCourtyard() const { return selectedCountry == Home::CountryTabType::Courtyard; }
  const Banners& ResinBanners() const { return IsCourtyard() ? resinCourtyardBanners : resinNormalBanners; }
  ScrollView& BannerList() const;

  Ref<SpotMap> map;
  Ref<Z8Button> backButton;
  Ref<BackKeyBinding> backKeyBinding;
  Ref<VerticalTabScrollRectEx> countryScrollRectEx;
  Ref<RecommendSpotSet> recommendSpotSet;
  Ref<ScrollView> resinBannerScrollView, resinCourtyardBannerScrollView;
  Ref<Object> resinCourtyardDetail;
  Ref<Text> courtyardReadCompletedText, countryName;

  ChooseSpot openPartnerScreen;
  std::function<void()> finishSpotAnimCallback;
  Home::CountryTabType selectedCountry = Home::CountryTabType::NotSelected;
  Home::SpotIds myResinList;
  Banners resinNormalBanners, resinCourtyardBanners;
  Tween mapTween;         // completes the animation when the tab has changed
  bool isRedraw = false;  // the player has just returned, so finishSpotAnimCallback is due
  Manager::ResinId tutorialNextSelectResinId{};
};
