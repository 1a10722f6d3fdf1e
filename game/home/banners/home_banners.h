// The banners of the main screen. Each goes on by itself when the screen is shown again.
#pragma once

#include "data/home/news.h"
#include "engine/component.h"
#include "engine/event.h"
#include "engine/motion/tween.h"

class BaseBanner;
class Image;
class Text;

// One banner at a time, in two cells that take turns.
class BannerCarousel : public Component {
 public:
  struct Banner {
    int id;
    std::string picture;
    Manager::PickUpCharaId pickUpCharaId;
    bool isReprint;
    std::function<void()> action;
  };

  void Show(std::vector<Banner> banners);  // from the first; hidden without any
  void SlideBanner(int offset);            // 1: to the next, -1: back
  Event<int> turned;                       // with the index of the banner that is shown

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
  size_t dummy_index = 0;    // and of its cell
  Sequence swap;
  Work BannerAnimCor;
};

class HomeBannerController : public BannerCarousel {
 public:
  void Init();
};

// The pack that ends first, in place of the carousel.
class RankPackBanner : public Component {
 public:
  bool Refresh();  // false: none is on offer, and it is hidden

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  void OpenShop();

  Ref<Image> picture;
  Ref<Text> remainingTimeText;
  DateTime endTime;
};

// The button that leads to the current event.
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
  Manager::MultipleReplayEventId multipleReplayEventId{};  // for which the picture was loaded
};
