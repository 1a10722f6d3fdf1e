// ResinSelectWindow: the former window for choosing a spot. Its row of tabs has no courtyard. A first tap selects a
// spot; a second one or OK goes on.
#pragma once

#include "engine/motion/tween.h"
#include "training/entry/spots/spot_views.h"

class BackKeyBinding;
class RecommendSpotSet;
class ScrollView;
class SpotCountryButton;
class SpotMap;

class ResinBanner : public ResinNormalBanner {
 public:
  void SetInfo(const Home::Spot& info, std::function<void()> bannerClick, Manager::TrainingTutorialGoalId) override;
  void SelectResin(bool selectingResin);

  static void Describe(Description& d);

 private:
  Ref<Object> newMark;
};

class ResinSelectWindow : public Component {
 public:
  // finishSpotAnimCallback: the map has finished moving.
  void Init(std::function<void(Manager::ResinId)> openPartnerScreen, std::function<void()> backScreen,
            std::function<void()> finishSpotAnimCallback);
  void ReOpenSpot();  // call it when the player returns to this window
  void OkTrainingButton();
  void OffCanvasOverrideSorting();  // call it before another window opens above this one
  void SetEnabledBackKeyBinding(bool enabled);

  // ---- for tutorials
  // The spot's banner and icon, if they exist.
  std::array<Ref<Object>, 2> GetSelectedResin(Manager::ResinId spot) const;
  // The first banner if the spot has none; null if there are no banners.
  Object* GetSelectedResinBanner(Manager::ResinId spot) const;
  Z8Button& GetOkButton() const { return *okButton; }
  std::array<Ref<Object>, 2> GetKobetsuRectTransforms() const;  // all icons, and the block below the map
  // Stops the list from scrolling, and names the spot whose icon SetForceTutorialIconLayer lifts above the tutorial's
  // curtain.
  void SetForceTutorialBannerScroll(Manager::ResinId spot);
  void SetForceTutorialIconLayer();
  void ResetForceTutorialIconLayer();

  static void Describe(Description& d);

 private:
  void RedrawSpot(bool reopen);
  Home::SpotIds SpotsOf(Home::CountryTabType tab) const;
  void OnClickArrow(bool isLeftArrow);
  void ChangeCountryTab(Home::CountryTabType nextTab);
  void ChangeSelectResin(Manager::ResinId spot, bool scrollsList);
  ResinBanner* BannerOf(Manager::ResinId spot) const;
  void ScrollToSelection();
  Task<> FinishedMapAnimation();

  Ref<SpotMap> map;
  Ref<Z8Button> backButton, okButton;
  Ref<Object> resinIconParent, bottomUi;
  Ref<BackKeyBinding> backKeyBinding;
  Ref<RecommendSpotSet> recommendSpotSet;
  std::vector<Ref<SpotCountryButton>> countryTabButtons;  // from Central to Event
  Ref<ScrollView> bannerScrollRect;

  std::function<void(Manager::ResinId)> openPartnerScreen;
  std::function<void()> finishSpotAnimCallback;
  Home::SpotIds myResinList;
  std::vector<Ref<ResinBanner>> resinBanners;
  Home::CountryTabType selectedCountry = Home::CountryTabType::NotSelected;
  Manager::ResinId selectedResinId{}, tutorialNextSelectResinId{};
  int tabCount = 0;
  Tween mapTween;
};
