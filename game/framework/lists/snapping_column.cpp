/*
 * Ends each drag with a glide to a whole page, and lays out a column of cells so that each page
 * brings one of them to the middle. While the finger moves, the scroll view reports the page it is
 * heading for; on release it reports once more and glides there. The column turns these pages into
 * cell indices and updates its arrows whenever the position changes.
 */
#include "framework/lists/snapping_column.h"

#include <cmath>

#include "engine/description.h"
#include "engine/object.h"

static const KnownComponent<StorySelectChapterScrollRect> knownScroll;
static const KnownComponent<SnappingColumn> knownColumn;

void StorySelectChapterScrollRect::Init(int pageCount, float threshold, std::function<void(int)> callback) {
  chapterNumber = pageCount;
  thresholdValue = threshold;
  updateCallback = std::move(callback);
}

int StorySelectChapterScrollRect::CalcNextChapter(float beforePos, float afterPos) const {
  const auto steps = float(std::max(chapterNumber - 1, 0));
  const float moved = (afterPos - beforePos) * steps;
  float page = std::nearbyint(steps * beforePos);  // halves round to even
  if (std::abs(moved) > thresholdValue) page = moved > 0 ? std::ceil(steps * afterPos) : std::floor(steps * afterPos);
  return int(std::clamp(page, 0.f, steps));  // an elastic end gives way beyond the last page
}

float StorySelectChapterScrollRect::PositionOf(int page) const {
  // With fewer than two pages there is nothing to divide by, so the position stays as it is.
  return chapterNumber < 2 ? VerticalPosition() : float(page) / float(chapterNumber - 1);
}

void StorySelectChapterScrollRect::GlideTo(int page) {
  Stop();
  // An earlier glide would go on setting the position against the new one.
  glide.Kill();
  glide = TweenValue(*this, VerticalPosition(), PositionOf(page), 0.3, [this](float at) { SetVerticalPosition(at); });
}

void StorySelectChapterScrollRect::JumpTo(int page) {
  Stop();
  glide.Kill();
  SetVerticalPosition(PositionOf(page));
}

int StorySelectChapterScrollRect::ReportPage() {
  const int page = CalcNextChapter(beforePosition, VerticalPosition());
  if (updateCallback) updateCallback(page);
  return page;
}

void StorySelectChapterScrollRect::OnBeginDrag(PointerEvent& event) {
  // The glide must not pull against the finger. A drag that interrupts it may begin between two
  // pages; CalcNextChapter rounds that start to the nearest one.
  glide.Kill();
  ScrollView::OnBeginDrag(event);
  beforePosition = VerticalPosition();
}

void StorySelectChapterScrollRect::OnDrag(PointerEvent& event) {
  ScrollView::OnDrag(event);
  ReportPage();
}

void StorySelectChapterScrollRect::OnEndDrag(PointerEvent& event) {
  ScrollView::OnEndDrag(event);
  GlideTo(ReportPage());
}

// ---- the column

void SnappingColumn::OnCreate() {
  scrollRect->changed.Add(*this, [this](Vec2) { UpdateArrows(); });
}

void SnappingColumn::Init(const std::vector<Ref<Object>>& cells, std::function<void(int)> onDragged) {
  cellCount = int(cells.size());
  const float travel = pitch * float(std::max(cellCount - 1, 0));
  // The content exceeds the view by the travel, so one page moves it by one pitch. Five cells at a
  // pitch of 102 travel 408 and lie from 204 down to -204.
  Content().SetSize({Content().Size().x, scrollRect->object.Size().y + travel});
  for (int i = 0; i < cellCount; ++i) {
    cells[size_t(i)]->SetAnchors({});
    cells[size_t(i)]->SetAnchoredPosition({0, travel / 2 - pitch * float(i)});
  }
  scrollRect->Init(cellCount, threshold, [this, onDragged = std::move(onDragged)](int page) {
    // Of 5 cells, page 4 is cell 0. Without cells the index would be -1, so nothing is reported.
    if (cellCount > 0) onDragged(cellCount - 1 - page);
  });
  JumpTo(0);
  UpdateArrows();
}

void SnappingColumn::SetArrowLimits(float up, float down) {
  upSwitchValue = up;
  downSwitchValue = down;
  UpdateArrows();
}

void SnappingColumn::UpdateArrows() {
  const float position = scrollRect->VerticalPosition();
  upArrow->SetActive(cellCount > 1 && position <= upSwitchValue);
  downArrow->SetActive(cellCount > 1 && position >= downSwitchValue);
}

void SnappingColumn::Describe(Description& d) {
  using T = SnappingColumn;
  d.Members<&T::scrollRect, &T::upArrow, &T::downArrow, &T::pitch, &T::threshold>();
}
