// The lobby's endless strip of banners. Four cells serve any number of draws.
#pragma once

#include "engine/asset.h"
#include "engine/callback.h"
#include "engine/component.h"
#include "engine/motion/tween.h"
#include "util/ids.h"

class GachaBannerPicture;
class Image;
class Sprite;

class GachaBanner : public Component {
 public:
  void Show(Manager::GachaId id, bool isSelected);
  static void Describe(Description& d);

 private:
  Ref<GachaBannerPicture> picture;
  Ref<Object> selectImage;  // the frame, which only draws with a label have
  Ref<Image> typeTextImage;
  std::vector<Asset<Sprite>> typeTextSprite;
};

class GachaCarousel : public Component {
 public:
  void Init(std::vector<Manager::GachaId> draws, Callback<Manager::GachaId> onChosen);
  void JumpTo(Manager::GachaId id);  // to the first, if that isn't there. Doesn't call back
  Manager::GachaId Selected() const { return DrawAt(selected); }
  void SlideGacha(int slide_num);
  void TapBanner(Ref<Object> banner);

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  static void Describe(Description& d);

 private:
  bool IsAlone() const { return draws.size() == 1; }  // a single draw stands still, without neighbours
  // Places count on in both directions; the draws repeat along them.
  int IndexAt(int place) const;
  Manager::GachaId DrawAt(int place) const { return draws[size_t(IndexAt(place))]; }
  void Select(int place);
  void ScrollTo(float place);
  void ShowDots();

  std::vector<Ref<GachaBanner>> gachaBanner;
  std::vector<Ref<Image>> pageControlImage;
  Asset<Sprite> dotSprite, currentDotSprite;
  std::vector<Ref<Object>> arrows;

  std::vector<Manager::GachaId> draws;
  Callback<Manager::GachaId> onChosen;
  int selected = 0;
  float middle = 0;              // the place that is seen there
  std::optional<float> dragged;  // places by which the finger that holds the strip has pulled it
  Tween centring;
};
