// EventStoryChapterScrollController: a row of large icons that the player swipes through. The icon in the centre is
// selected; its neighbours are smaller and partly hidden behind it. When the finger lifts, the row moves to the nearest
// icon.
#pragma once

#include "engine/widgets/scroll_view.h"

namespace Home {

struct CarouselPlace {
  float x = 0, scale = 1;
};
CarouselPlace PlaceInCarousel(float offset);  // offset: how many places the icon is to the right of the centre

class EventStoryChapterScrollController : public ScrollView {
 public:
  // The icons must be children of this object. onChangeSelecting is called only for later changes.
  void Init(std::vector<Ref<Object>> icons, int initIndex, std::function<void(int index)> onChangeSelecting);
  int SelectingIndex() const { return selectingIndex; }
  void SetTarget(int target);  // moves to an icon, which must be next to the selected one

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
