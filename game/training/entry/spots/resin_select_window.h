// ResinSelectWindow: the earlier window for choosing a spot, which no screen opens. It has a row of tabs without the
// courtyard; a first tap selects a spot, and a second one or OK goes on.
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
  void Init(std::function<void(Manager::ResinId)> openPartnerScreen, std::function<void()> backScreen,
            std::function<void()> finishSpotAnimCallback);
  void ReOpenSpot();
  void OkTrainingButton();

  static void Describe(Description& d);

 private:
  void RedrawSpot(bool reopen);
  Home::SpotIds SpotsOf(Home::CountryTabType tab) const;
  void OnClickArrow(bool isLeftArrow);
  void ChangeCountryTab(Home::CountryTabType nextTab);
  void ChangeSelectResin(Manager::ResinId spot, bool scrollsList);
  void ScrollToSelection();
  Task<> FinishedMapAnimation();

  Ref<SpotMap> map;
  Ref<Z8Button> backButton;
  Ref<BackKeyBinding> backKeyBinding;
  Ref<RecommendSpotSet> recommendSpotSet;
  std::vector<Ref<SpotCountryButton>> countryTabButtons;  // Central to Event
  Ref<ScrollView> bannerScrollRect;

  std::function<void(Manager::ResinId)> openPartnerScreen;
  std::function<void()> finishSpotAnimCallback;
  Home::SpotIds myResinList;
  std::vector<Ref<ResinBanner>> resinBanners;
  Home::CountryTabType selectedCountry = Home::CountryTabType::NotSelected;
  Manager::ResinId selectedResinId{};
  int tabCount = 0;
  Tween mapTween;
};
