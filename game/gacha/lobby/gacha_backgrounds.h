// The pictures behind the lobby. A draw with several shows them in turn, drifting or zooming.
#pragma once

#include "data/gacha/gacha_tables.h"
#include "engine/component.h"
#include "engine/motion/tween.h"

class CanvasGroup;
class Image;

class GachaBackgroundView : public Component {
 public:
  void Init(std::string_view picture, bool isDefault, Vec2 position, bool isGradation);  // transparent at first
  float GetBackgroundAlpha() const;
  Tween DoFade(float alpha, double seconds);
  Tween Slide(bool zooms);  // fades in, and moves for as long as a slide lasts
  static void Describe(Description& d);

 private:
  Ref<Image> backgroundImage, gradationImageUpper, gradationImageLower;
  Ref<CanvasGroup> backgroundImageCanvasGroup;
  Ref<Object> gradationImg;
  Vec2 restPosition;
};

class GachaBannerAnimation : public Component {
 public:
  void SetBackgroundImages(const GachaData::GachaTable::Info& gacha);  // a mark shows while they are loaded
  void OnDisable() override { StopSlideshow(); }
  static void Describe(Description& d);

 private:
  void ShowBackgrounds(const GachaData::GachaTable::Info& gacha);
  void FadeOutOldViews();
  void StopSlideshow();
  void ShowSlide(size_t index, bool zooms);

  Ref<Object> bgTransform, comingMark;
  Ref<Image> effImage;  // flashes between slides
  std::vector<Ref<GachaBackgroundView>> _backgroundImageList;
  Sequence slide;
  LatestRequest request;
};
