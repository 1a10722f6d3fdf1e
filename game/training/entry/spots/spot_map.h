// SpotMap: the map of the countries with icons for one country's spots, and the picture that covers the map during an
// event.
#pragma once

#include "engine/event.h"
#include "engine/motion/tween.h"
#include "framework/controls/z8_button_slide.h"
#include "training/entry/spots/spot_views.h"

// The swipe area of the map. While it is pressed it lies above the icons, so that a swipe may start on an icon.
class ResinSelectSlide : public Z8ButtonSlide {
 public:
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;

 private:
  void Raise(bool isRaised) const;
};

class SpotMap : public Component {
 public:
  static constexpr double mapAnimTime = 0.3, stagger = 0.1;  // seconds: for a movement, and from one icon's to the next

  struct Contents {
    Home::CountryTabType tab{};
    Home::SpotIds spots;
    Manager::ResinId selected{}, recommended{};
    bool marksSelected = false;  // whether the icon of the selected spot is highlighted
    std::function<void(Manager::ResinId)> onTap;
  };

  void Init(std::function<void(bool isLeft)> changeCountry);  // changeCountry: the player has tapped an arrow or swiped
  void Show(const Contents& contents);
  void SetEventBackground(std::string fileName);  // an empty name shows the map
  void SkipNextBackgroundAnimation() { eventBackgroundAnimationSkip = true; }
  const std::vector<Ref<ResinIcon>>& Icons() const { return resinIcons; }
  ResinIcon* IconOf(Manager::ResinId spot) const;
  void HideIconEffects();
  static void FadeIn(SpotView& view, size_t place);  // views fade in one after another: `place` is this view's number
  static Vec2 GetActualCountryBgPos(Home::CountryTabType tab);  // the map's position when it shows this country

  static void Describe(Description& d);

 private:
  void StartArrowsAnim();
  void ScrollCountryMap(Home::CountryTabType next);
  Task<> ChangeBackground(std::string fileName);
  Task<> FadeBackground(bool isIn);

  Ref<Image> bgImage, eventBgImage;
  Ref<ResinSelectSlide> countrySlideButton;
  Ref<Object> resinIconParent;
  std::array<Ref<Z8Button>, 2> arrows;  // left, right
  std::array<Ref<Object>, 2> arrowPictures;

  std::vector<Ref<ResinIcon>> resinIcons;
  std::string eventBackgroundName;  // the event background that is loaded
  bool eventBgActive = false, eventBackgroundAnimationSkip = false;
  Work backgroundChange;
};

// Scrolls a list until this banner is at the top, or the list at its end.
void FixResinBannerScroll(class ScrollView& list, const ResinBaseBanner* banner);
