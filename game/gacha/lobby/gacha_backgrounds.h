// The background pictures of the lobby. If a draw has several, they are shown as a slide show, drifting or zooming.
#pragma once

#include "data/gacha/gacha_tables.h"
#include "engine/component.h"
#include "engine/motion/tween.h"

class CanvasGroup;
class Image;

class GachaBackgroundView : public Component {
 public:
  // Starts transparent. isDefault: it is the only picture, which isn't enlarged as slides are. isGradation: adds a
  // colour gradient at the upper and the lower edge.
  void Init(std::string_view picture, bool isDefault, Vec2 position, bool isGradation);
  float GetBackgroundAlpha() const;
  Tween DoFade(float alpha, double seconds);
  Tween Slide(bool zooms);  // fades in, and moves for the duration of a slide
  static void Describe(Description& d);

 private:
  Ref<Image> backgroundImage, gradationImageUpper, gradationImageLower;
  Ref<CanvasGroup> backgroundImageCanvasGroup;
  Ref<Object> gradationImg;
  Vec2 restPosition;
};

class GachaBannerAnimation : public Component {
 public:
  void SetBackgroundImages(const GachaData::GachaTable::Info& gacha);  // shows a mark until the pictures are loaded
  void OnDisable() override { StopSlideshow(); }
  static void Describe(Description& d);

 private:
  void ShowBackgrounds(const GachaData::GachaTable::Info& gacha);
  void FadeOutOldViews();
  void StopSlideshow();
  void ShowSlide(size_t index, bool zooms);

  Ref<Object> bgTransform, comingMark;
  Ref<Image> effImage;  // flashes between two slides
  std::vector<Ref<GachaBackgroundView>> _backgroundImageList;
  Sequence slide;
  LatestRequest request;
};
