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
  // Without frame_count_spr or a count there is no badge for the number. `day` is the end of the time in which the item
  // can be had; the time left is shown if there is any and day_count_active is set.
  void Init(const Asset<Sprite>& frame_spr, const Asset<Sprite>& main_spr, const Asset<Sprite>& frame_count_spr = {},
            int count = -1, DateTime day = {}, bool day_count_active = true);
  void RefreshCount(int new_count);
  void CalcDayCount(DateTime date);             // keeps showing the time that is left until `date`
  void SetVisibleKakuteiLabel(bool isVisible);  // the label that says "confirmed"
  void setMainImageScale(float scale);
  void SetAutoMainImageScale();  // fits the picture to the size of the cell, or to that of the grid around it

  // These three stay in force, even if the pictures arrive later and fill the cell only then.
  void DisableCount();  // also moves the picture to the middle
  void DisableDayCount();
  void DontTap();

  Ref<Z8Button> thisbutton;  // may be absent
  Ref<Object> rect;
  // The latest load of pictures for this cell: a recycled cell shows only the newest item.
  LatestRequest pictureRequest;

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
