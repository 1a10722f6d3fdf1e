/*
 * Fills a cell with a picture, frames, a count and, if wanted, the time that is left. Init can run
 * again for another item, since it sets each look anew and stops the former countdown first.
 * Optional parts that are absent are skipped.
 */
#include "framework/lists/present_item.h"

#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/widgets/layout.h"
#include "framework/controls/z8_button.h"
#include "util/text.h"
#include "util/time_texts.h"

static const KnownComponent<PresentItem> knownPresentItem;
static const KnownComponent<PresentItemMask> knownMask;

constexpr float default_rect_size = 128;  // the size of a picture that fills the cell
constexpr double secondsToNextText = 60;

static void Show(const Ref<Image>& image, const Asset<Sprite>& sprite) {
  image->SetSprite(sprite);
  image->SetOn(bool(sprite));
}

// Some rewards, such as backgrounds, have only a picture that is made for wider places.
static void ShrinkToCell(Object& picture) {
  // Keeps the proportions: 256x128 becomes 128x64, while smaller pictures stay as they are.
  const float longest = std::max(picture.Size().x, picture.Size().y);
  if (longest > default_rect_size) picture.SetSize(picture.Size() * (default_rect_size / longest));
}

template <class T>
static void HideForGood(Ref<T>& part) {
  // Clearing the reference makes this last: a later Init finds no part and can't show it again.
  if (part) part->object.SetActive(false);
  part = nullptr;
}

static bool HasCountdown(DateTime end) {
  const TimeSpan left = Manager::Store().GetTimeDifference(end);
  // An end that has passed leaves a negative time and gets no countdown.
  return left >= TimeSpan() && TimeText::IsCountedDown(left);
}

void PresentItem::Init(const Asset<Sprite>& frame_spr, const Asset<Sprite>& main_spr,
                       const Asset<Sprite>& frame_count_spr, int count, DateTime day, bool day_count_active) {
  if (frame) Show(frame, frame_spr);
  if (frame_count) {
    Show(frame_count, frame_count_spr);
    frame_count->object.SetActive(count >= 1 && frame_count_spr);
  }
  RefreshCount(count);
  Show(main_img, main_spr);
  // Restores the picture's full size first, or a reused cell would keep the size of its former
  // picture.
  main_img->SetNativeSize();
  ShrinkToCell(main_img->object);

  // A former task would go on writing its own end into the label.
  countdown.Stop();
  const bool hasEnd = day_count_active && HasCountdown(day);
  if (day_count) day_count->object.SetActive(hasEnd);
  if (hasEnd) CalcDayCount(day);
}

void PresentItem::RefreshCount(int new_count) {
  if (count_num) count_num->SetText(std::to_string(new_count));
}

// ---- the time that is left

void PresentItem::CalcDayCount(DateTime date) {
  countdown.Stop();
  if (day_count) countdown = StartTask(ShowTimeLeft(day_count, date));
}

static std::string TextOf(TimeSpan left) {
  return left.Days() >= 4 ? StringExtension::ToBlack(TimeText::Left(left)) : TimeText::Left(left);
}

Task<> ShowTimeLeft(Ref<Text> label, DateTime date) {
  // The wait is the loop's step, so the first text appears at once and later ones a minute apart.
  for (;; co_await RealSeconds(secondsToNextText)) {
    const TimeSpan left = Manager::Store().GetTimeDifference(date);
    label->SetText(TextOf(left));
    // With 30 hours left the text is written once and stays; with 5 hours it is renewed until the
    // time is up, and that last text is still written.
    if (left <= TimeSpan() || left.Days() >= 1) co_return;
  }
}

// ---- other looks

void PresentItem::SetVisibleKakuteiLabel(bool isVisible) {
  if (kakutei_img) kakutei_img->object.SetActive(isVisible);
}

void PresentItem::DisableCount() {
  HideForGood(frame_count);
  HideForGood(count_num);
  main_img->object.SetAnchoredPosition({});
}

void PresentItem::DisableDayCount() {
  countdown.Stop();
  HideForGood(day_count);
}

void PresentItem::DontTap() {
  if (thisbutton) thisbutton->SetOn(false);
}

void PresentItem::setMainImageScale(float scale) { main_img->object.SetLocalScale({scale, scale, 1}); }

void PresentItem::SetAutoMainImageScale() {
  const auto* grid = object.Parent() ? object.Parent()->Get<GridLayout>() : nullptr;
  // The grid's cell size goes first, as the grid decides how large the item appears. A size of
  // 96x64 gives the scales 0.75 and 0.5, so the picture may be stretched.
  const Vec2 size = grid ? grid->Cell() : rect->Size();
  if (size.x <= 0 || size.y <= 0) return;
  main_img->object.SetLocalScale({size / default_rect_size, 1});
  if (frame_count) frame_count->object.SetLocalScale({size / default_rect_size, 1});
}

void PresentItem::Describe(Description& d) {
  using T = PresentItem;
  d.Members<&T::rect, &T::main_img>();
  d.OptionalMembers<&T::thisbutton, &T::frame, &T::frame_count, &T::kakutei_img, &T::count_num, &T::day_count>();
}

// ---- PresentItemMask

void PresentItemMask::Init(Vec2 maskScale, const std::optional<Colour>& color) {
  // A given colour is used without being stored; a later Init without one falls back to maskColor.
  SetMaskColor(color.value_or(maskColor));
  rect->SetLocalScale({maskScale, 0});
  object.SetAsLast();
}

void PresentItemMask::SetMaskColor(Colour color) { maskImage->SetColour(color); }

void PresentItemMask::Describe(Description& d) {
  using T = PresentItemMask;
  d.Members<&T::rect, &T::maskImage, &T::maskColor>();
}
