// PresentItem: the square cell that shows one reward or item: its picture in a frame, how many there are, and how long
// it can still be had.
#pragma once

#include "core/date_time.h"
#include "core/geometry.h"
#include "engine/asset.h"
#include "engine/component.h"

class Image;
class Sprite;
class Text;
class Z8Button;

Task<> ShowTimeLeft(Ref<Text> label, DateTime date);  // "あと3日"; on the last day it keeps that up to date

class PresentItem : public Component {
 public:
  // Without frame_count_spr or a count there is no badge. The time that is left until day is shown while there is some.
  void Init(const Asset<Sprite>& frame_spr, const Asset<Sprite>& main_spr, const Asset<Sprite>& frame_count_spr = {},
            int count = -1, DateTime day = {}, bool day_count_active = true);
  void RefreshCount(int new_count);
  void CalcDayCount(DateTime date);  // shows the time until then from now on
  void SetVisibleKakuteiLabel(bool isVisible);
  void setMainImageScale(float scale);
  void SetAutoMainImageScale();  // as large as the cell is, or the grid around it makes it

  // Lasting, even if the pictures arrive and fill the cell later.
  void DisableCount();  // and the picture moves to the middle
  void DisableDayCount();
  void DontTap();

  Ref<Z8Button> thisbutton;  // may be absent
  Ref<Object> rect;
  LatestRequest pictureRequest;  // owns the load of its pictures: a recycled cell shows only the newest item

  static void Describe(Description& d);

 private:
  Ref<Image> main_img;
  Ref<Image> frame, frame_count;  // these and all below may be absent
  Ref<Image> kakutei_img;         // says "confirmed"
  Ref<Text> count_num, day_count;
  Work countdown;
};

// Dims the cell that it lies on.
class PresentItemMask : public Component {
 public:
  void Init(Vec2 maskScale, const std::optional<Colour>& color = {});
  void SetMaskColor(Colour color);
  static void Describe(Description& d);

 private:
  Ref<Object> rect;
  Ref<Image> maskImage;
  Colour maskColor{0, 0, 0, 0.4f};
};
