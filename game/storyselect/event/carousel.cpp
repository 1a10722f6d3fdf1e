/*
 * Lays out icons in a row around a selected one and keeps the selection in step with the
 * scrolling. The scroll position from 0 to 1, multiplied by Steps(), gives the place in the row,
 * and the nearest whole number is the selected icon. A drag or a target moves the position,
 * OnUpdate settles it and reports a new selection, and PlaceIcons derives each icon's place, size
 * and drawing order from it.
 */
#include "storyselect/event/carousel.h"

namespace Home {

static const KnownComponent<EventStoryChapterScrollController> knownEventStoryChapterScrollController;

constexpr int iconsBeside = 2;  // the icons that are visible on each side

CarouselPlace PlaceInCarousel(float offset) {
  constexpr float selectingRight = 110, rightEnd = 274, selectingMinScale = 0.9f, minScale = 0.6f;
  const float distance = std::abs(offset);
  // Up to half a step the icon shrinks slowly: 0.25 gives x 55 and scale 0.975. At 0.5 both
  // formulas give 110 and 0.9, so nothing jumps. Beyond that, 1 gives 192 and 0.75, and from 1.5
  // on it stays at 274 and 0.6.
  if (distance <= 0.5f) return {2 * offset * selectingRight, 1 - 4 * offset * offset * (1 - selectingMinScale)};
  const float way = std::min(distance - 0.5f, 1.f);
  return {std::copysign(std::lerp(selectingRight, rightEnd, way), offset), std::lerp(selectingMinScale, minScale, way)};
}

void EventStoryChapterScrollController::Init(std::vector<Ref<Object>> icons, int initIndex,
                                             std::function<void(int)> onChangeSelecting) {
  constexpr float scrollSpeed = 200;  // the finger's distance from one icon to the next
  this->icons = std::move(icons);
  this->onChangeSelecting = std::move(onChangeSelecting);
  selectingIndex = initIndex;
  targetIndex.reset();
  Stop();
  content->SetSize({object.Size().x + scrollSpeed * float(this->icons.size()), content->Size().y});
  SetHorizontalPosition(float(initIndex) / Steps());
  PlaceIcons();
}

void EventStoryChapterScrollController::SetTarget(int target) {
  // Only a direct neighbour is accepted: with icon 3 selected, 4 is taken and 5 is ignored.
  if (std::abs(target - selectingIndex) < iconsBeside) targetIndex = target;
}

void EventStoryChapterScrollController::OnUpdate() {
  constexpr float adjustSpeed = 200, decreaseSpeed = 10;
  if (icons.size() < 2) return;
  // Once the finger is off and the scrolling is slow, the row settles on the target or else on the
  // selected icon. Each frame covers a tenth of the remaining way, so 0.2 becomes 0.18; Stop keeps
  // leftover speed from working against it.
  if (!isHeld && std::abs(velocity.x) < adjustSpeed) {
    const float pin = float(targetIndex.value_or(selectingIndex)) / Steps(), position = HorizontalPosition();
    Stop();
    if (std::abs(pin - position) < 1e-4f) return;
    SetHorizontalPosition(position + (pin - position) / decreaseSpeed);
  }
  const int index = int(std::lround(std::clamp(HorizontalPosition(), 0.f, 1.f) * Steps()));
  if (index == targetIndex) targetIndex.reset();
  // The new index is stored before the callback runs, and the callback runs only on a change.
  if (std::exchange(selectingIndex, index) != index) onChangeSelecting(index);
  PlaceIcons();
}

void EventStoryChapterScrollController::PlaceIcons() {
  const float middle = std::clamp(HorizontalPosition(), 0.f, 1.f) * Steps();
  for (int i = 0; i < std::ssize(icons); ++i) {
    const CarouselPlace place = PlaceInCarousel(float(i) - middle);
    Object& icon = *icons[size_t(i)];
    icon.SetActive(std::abs(i - selectingIndex) <= iconsBeside);
    icon.SetAnchoredPosition({place.x, 0});
    icon.SetLocalScale(place.scale);
  }
  // The last one set lies on top, so the order goes from the outer icons to the selected one. An
  // index below 0 becomes a huge size_t and fails the comparison, like one past the end.
  for (const int offset : {-2, 2, -1, 1, 0})
    if (const auto i = size_t(selectingIndex + offset); i < icons.size()) icons[i]->SetAsLast();
}

void EventStoryChapterScrollController::OnBeginDrag(PointerEvent& event) {
  isHeld = true;
  // A drag overrides the target, so after release the row settles on the icon nearest to where it
  // slows down.
  targetIndex.reset();
  ScrollView::OnBeginDrag(event);
}

void EventStoryChapterScrollController::OnEndDrag(PointerEvent& event) {
  isHeld = false;
  ScrollView::OnEndDrag(event);
}

}  // namespace Home
