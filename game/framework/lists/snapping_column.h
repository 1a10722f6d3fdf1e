// A vertical scroll view that snaps to whole pages, and a column of cells on it whose chosen one rests in the middle.
//
//   Column  use:SnappingColumn  @l 0,0 140x510  pitch=102 threshold=0.4   -> column
//
//   column->Init(cells, [this](int index) { Choose(index); });  // the cells lie below column->Content()
//   column->ScrollTo(index);                                    // in the handler of a cell's tap
#pragma once

#include "engine/motion/tween.h"
#include "engine/widgets/scroll_view.h"

// Pages count from the bottom, as scroll positions do.
class StorySelectChapterScrollRect : public ScrollView {
 public:
  // A drag longer than `threshold` pages goes on to the next page. The callback gets the page that each step is heading
  // for.
  void Init(int pageCount, float threshold, std::function<void(int page)> callback);
  int CalcNextChapter(float beforePos, float afterPos) const;
  void GlideTo(int page);
  void JumpTo(int page);

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent&) override {}  // the wheel would leave it between two pages

 private:
  float PositionOf(int page) const;
  int ReportPage();

  int chapterNumber = 0;
  float thresholdValue = 0, beforePosition = 0;
  std::function<void(int)> updateCallback;
  Tween glide;
};

// Cells count from the top.
class SnappingColumn : public Component {
 public:
  Object& Content() const { return *scrollRect->content; }
  StorySelectChapterScrollRect& Scroll() const { return *scrollRect; }

  // Lays the cells out and shows the first. onDragged gets the cell that a drag is heading for, perhaps repeatedly.
  void Init(const std::vector<Ref<Object>>& cells, std::function<void(int index)> onDragged);
  void ScrollTo(int index) { scrollRect->GlideTo(PageOf(index)); }
  void JumpTo(int index) { scrollRect->JumpTo(PageOf(index)); }
  // The up arrow shows at scroll positions up to `up`, the down arrow from `down` on. 1 is the top.
  void SetArrowLimits(float up, float down);

  void OnCreate() override;
  static void Describe(Description& d);

 private:
  int PageOf(int index) const { return cellCount - 1 - index; }
  void UpdateArrows();

  Ref<StorySelectChapterScrollRect> scrollRect;
  Ref<Object> upArrow, downArrow;
  float pitch = 102, threshold = 0.4f;

  int cellCount = 0;
  float upSwitchValue = 0.95f, downSwitchValue = 0.05f;
};
