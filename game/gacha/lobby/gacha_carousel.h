// The endless row of banners in the lobby. It shows any number of draws with only four cells.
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
  Ref<Object> selectImage;   // the frame of the selected banner, with the label
  Ref<Image> typeTextImage;  // the label, which only some types of draws have
  std::vector<Asset<Sprite>> typeTextSprite;
};

class GachaCarousel : public Component {
 public:
  void Init(std::vector<Manager::GachaId> draws, Callback<Manager::GachaId> onChosen);
  // Selects this draw without calling onChosen; if the list doesn't contain it, selects the first one.
  void JumpTo(Manager::GachaId id);
  Manager::GachaId Selected() const { return DrawAt(selected); }
  void SlideGacha(int slide_num);  // -1: selects the previous draw, 1: the next one
  void TapBanner(Ref<Object> banner);

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  static void Describe(Description& d);

 private:
  bool IsAlone() const { return draws.size() == 1; }  // a single draw can't be scrolled and has no neighbours
  // Places are numbered endlessly in both directions, and the draws repeat along them.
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
  float middle = 0;              // the place in the centre of the screen; a fraction lies between two places
  std::optional<float> dragged;  // while a finger drags the row: how far, in places
  Tween centring;
};
