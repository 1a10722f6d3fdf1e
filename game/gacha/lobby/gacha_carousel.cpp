/*
 * Scrolls an endless row of banners with a few reused cells and reports the draw that the player
 * picks. SlideGacha, taps on side banners and released drags end in Select, which changes the
 * selected place, starts a tween towards it and calls onChosen; JumpTo goes there at once without
 * that call. Tweens and drags both move the row through ScrollTo, so a running tween is killed
 * before anything else takes over. A place may run past either end of the list and is wrapped when
 * a draw, cell or dot is looked up. Init must supply at least one draw first.
 */
#include "gacha/lobby/gacha_carousel.h"

#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/input/pointer.h"
#include "gacha/gacha_widgets.h"
#include "gacha/lobby/lobby_rules.h"
#include "resources/audio_manager.h"

using namespace Manager;

static const KnownComponent<GachaBanner> knownBanner;
static const KnownComponent<GachaCarousel> knownCarousel;

constexpr float bannerPitch = 390;

// The second remainder is needed because % keeps the sign of value: -1 with a count of 4 gives -1,
// then 3. The count must not be 0.
static int Wrapped(int value, int count) { return (value % count + count) % count; }

// ---- GachaBanner

constexpr size_t reprintLabel = 1;

// Gives an index into typeTextSprite, or nothing for a type without a label. Types with the same
// number share a sprite, so the order of the sprites must match these numbers.
static std::optional<size_t> LabelOf(GachaFlagType type) {
  using enum GachaFlagType;
  constexpr std::pair<GachaFlagType, size_t> labels[] = {{limited_time, 0},
                                                         {select_pu_gacha, 0},
                                                         {limited_sage_birthday, 0},
                                                         {limited_replay, reprintLabel},
                                                         {step, 2},
                                                         {select_pu_step_gacha, 2},
                                                         {limited_birthday, 3},
                                                         {limited_ticket, 4},
                                                         {unpossessive_gacha, 4},
                                                         {limited_select, 5},
                                                         {limited_campaign, 6}};
  for (const auto& [labelled, label] : labels)
    if (labelled == type) return label;
  return std::nullopt;
}

void GachaBanner::Show(GachaId id, bool isSelected) {
  constexpr float bannerScale = 0.85f, selectBannerScale = 1.03f;
  const auto label = LabelOf(Store().gacha_table->GetInfo(id).flag_type);
  picture->ShowLong(id);
  picture->object.SetLocalScale(isSelected ? selectBannerScale : bannerScale);
  // Frame and label are one object, so a selected banner without a label shows neither and stands
  // out by its scale alone.
  selectImage->SetActive(isSelected && label);
  if (label) typeTextImage->SetSprite(typeTextSprite.at(*label));
  if (isSelected && label == reprintLabel) picture->HideReprint();
}

void GachaBanner::Describe(Description& d) {
  using T = GachaBanner;
  d.Members<&T::picture, &T::selectImage, &T::typeTextImage, &T::typeTextSprite>();
}

// ---- GachaCarousel

void GachaCarousel::Init(std::vector<GachaId> listed, Callback<GachaId> callback) {
  draws = std::move(listed);
  onChosen = std::move(callback);
  SetOn(!IsAlone());  // a single banner can't be dragged
  for (const auto& arrow : arrows) {
    arrow->Parent()->SetActive(!IsAlone());
    // The sign of the parent's x makes each arrow swing away from the centre: a parent at -300
    // gives -10.
    const float outwards = arrow->Parent()->AnchoredPosition().x / 30;
    // The loop has no end, so a repeated Init must stop the old one and put the arrow back before
    // starting another.
    KillTweensOf(*arrow);
    arrow->SetAnchoredPosition({});
    MoveAnchoredXTo(*arrow, outwards, 0.35).SetLoops(-1, Loop::BackAndForth);
  }
}

int GachaCarousel::IndexAt(int place) const { return Wrapped(place, int(draws.size())); }

void GachaCarousel::JumpTo(GachaId id) {
  centring.Kill();
  // A finger may still hold the row. The drag goes on, but its distance now counts from the new
  // selection.
  if (dragged) dragged = 0;
  // If the id isn't found, the index equals the size of the list, which IndexAt wraps to 0.
  selected = IndexAt(int(std::ranges::find(draws, id) - draws.begin()));
  ScrollTo(float(selected));
  ShowDots();
}

// Always uses the same cell for a place, so that a finger keeps holding the cell that it has touched.
void GachaCarousel::ScrollTo(float place) {
  middle = place;
  // Starts one place left of the centre. With four cells and middle = 2.5, places 1 to 4 lie at x
  // = -585, -195, 195 and 585.
  const int count = int(gachaBanner.size()), first = int(std::floor(middle)) - 1;
  for (int shown = first; shown < first + count; ++shown) {
    GachaBanner& cell = *gachaBanner[size_t(Wrapped(shown, count))];
    cell.object.SetAnchoredPosition({(float(shown) - middle) * bannerPitch, 0});
    // Compares places, not draws: in a short list the same draw can fill several cells, but only
    // one is shown as selected. During a drag none is.
    cell.Show(DrawAt(shown), shown == selected && !dragged);
    cell.object.SetActive(shown == selected || !IsAlone());
  }
}

void GachaCarousel::ShowDots() {
  const int count = int(draws.size()), current = GachaLobby::CurrentDot(IndexAt(selected), count);
  for (int i = 0; const auto& dot : pageControlImage) {
    dot->object.SetActive(i < count);
    dot->SetSprite(i++ == current ? currentDotSprite : dotSprite);
  }
}

void GachaCarousel::Select(int place) {
  // Not wrapped, so going on from the last of three draws scrolls from place 2 to 3, not back
  // across the row to 0.
  selected = place;
  centring.Kill();
  centring = TweenValue(*this, middle, float(place), 0.2, [this](float at) { ScrollTo(at); }).SetEase(Ease::Linear);
  ShowDots();
  onChosen(Selected());
  AudioManager::Instance()->PlaySe(CommonSE::tap);
}

void GachaCarousel::SlideGacha(int slide_num) {
  if (TutorialUtil::TutorialValue() != TutorialUtil::flag_gacha) Select(selected + (slide_num < 0 ? -1 : 1));
}

void GachaCarousel::TapBanner(Ref<Object> banner) {
  // Slightly more than half of bannerPitch, so at rest the centre banner at 0 is ignored, while
  // the ones at -390 and 390 move the row by one.
  constexpr float side = 210;
  if (const float x = banner->AnchoredPosition().x; std::abs(x) > side) SlideGacha(x < 0 ? -1 : 1);
}

void GachaCarousel::OnBeginDrag(PointerEvent&) {
  centring.Kill();
  dragged = 0;
}

void GachaCarousel::OnDrag(PointerEvent& event) {
  constexpr float gearing = 150.f / 128;
  const float moved =
      Pointer::PointOn(object, event.position).x - Pointer::PointOn(object, event.position - event.delta).x;
  // Dragging to the left leads to higher places: 100 units give 100 * 150 / 128 / 390, about 0.3
  // places.
  const float way = -moved * gearing / bannerPitch;
  dragged = dragged.value_or(0) + way;
  ScrollTo(middle + way);
}

// Selects a neighbour once it has been dragged slightly towards the centre. The row may still have been moving towards
// the selected banner when the finger stopped it.
void GachaCarousel::OnEndDrag(PointerEvent&) {
  constexpr float slack = 40 / bannerPitch;
  // Emptied before Select, so that ScrollTo marks a banner as selected again.
  const float way = std::exchange(dragged, std::nullopt).value_or(0);
  // The slack is about 0.1 places. A way of 0.05 returns to the selected banner, 0.5 goes on by
  // one and 1.2 by two; negative ways mirror this.
  Select(selected + int(way > 0 ? std::ceil(way - slack) : std::floor(way + slack)));
}

void GachaCarousel::Describe(Description& d) {
  using T = GachaCarousel;
  d.Members<&T::gachaBanner, &T::pageControlImage, &T::dotSprite, &T::currentDotSprite, &T::arrows, &T::SlideGacha,
            &T::TapBanner>();
}
