// EventStoryChapterScrollController: a row of large icons that the player swipes through. The one in the middle is
// selected; its neighbours shrink and slide behind it. Let go, the row eases onto the nearest.
#pragma once

#include "engine/widgets/scroll_view.h"

namespace Home {

struct CarouselPlace {
  float x = 0, scale = 1;
};
CarouselPlace PlaceInCarousel(float offset);  // of an icon so many places right of the middle

class EventStoryChapterScrollController : public ScrollView {
 public:
  // The icons lie below this object. onChangeSelecting hears the changes that follow.
  void Init(std::vector<Ref<Object>> icons, int initIndex, std::function<void(int index)> onChangeSelecting);
  int SelectingIndex() const { return selectingIndex; }
  void SetTarget(int target);  // only a neighbour

  void OnUpdate() override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

 private:
  float Steps() const { return float(std::max<ptrdiff_t>(std::ssize(icons) - 1, 1)); }
  void PlaceIcons();

  std::vector<Ref<Object>> icons;
  int selectingIndex = 0;
  std::optional<int> targetIndex;
  bool isHeld = false;
  std::function<void(int)> onChangeSelecting;
};

}  // namespace Home
