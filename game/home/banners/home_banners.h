// The banners on Home's main screen. They resume turning when the screen is shown again.
#pragma once

#include "data/home/news.h"
#include "engine/component.h"
#include "engine/event.h"
#include "engine/motion/tween.h"

class BaseBanner;
class Image;
class Text;

// Shows one banner at a time and turns to the next one by itself. Two cells take turns.
class BannerCarousel : public Component {
 public:
  struct Banner {
    int id;  // names its object, "Banner4"
    std::string picture;
    Manager::PickUpCharaId pickUpCharaId;  // the featured character, whose mark is on the banner; 0: none
    bool isReprint;                        // adds the mark of a reprinted event
    std::function<void()> action;
  };

  void Show(std::vector<Banner> banners);  // starts with the first banner; hidden if there are none
  void SlideBanner(int offset);            // 1: to the next banner, -1: to the previous one
  Event<int> turned;                       // receives the index of the banner that is now shown

  void OnEnable() override { RestartTimer(); }
  void OnDrag(PointerEvent& event) override;
  static void Describe(Description& d);

 private:
  void Fill(BaseBanner& cell);
  void Swap(int offset);
  void RestartTimer();
  Task<> BannerSlideAnimation();

  std::vector<Ref<BaseBanner>> MainBanners;
  std::vector<Banner> banner_info_list;
  int actual_banner_id = 0;  // the index of the banner that is shown
  size_t dummy_index = 0;    // the index of its cell in MainBanners
  Sequence swap;
  Work BannerAnimCor;
};

class HomeBannerController : public BannerCarousel {
 public:
  void Init();
};

// Replaces the carousel while a limited pack is on sale, and shows the pack that ends first.
class RankPackBanner : public Component {
 public:
  bool Refresh();  // returns false and hides the banner if no pack is on sale

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  void OpenShop();

  Ref<Image> picture;
  Ref<Text> remainingTimeText;
  DateTime endTime;
};

// The button that leads to the current event. While reprints of several events run at once, it shows the chosen one.
class HomeEventStart : public Component {
 public:
  void Init();
  void Refresh();
  void OpenMultipleReplayEventWindow();

  static void Describe(Description& d);

 private:
  void ShowPicture();
  void Open();

  Ref<Image> image;
  Ref<Object> bikkuri;
  Manager::MultipleReplayEventId multipleReplayEventId{};  // the event whose picture is loaded
};
