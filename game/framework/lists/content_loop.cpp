/*
 * Shows a long list with a small pool of cells that are reused during scrolling. Prepare sizes the
 * pool, the derived class fills it, and Start shows the first lines and listens to the scroll
 * view; AdjustContent then refills the lines that come into view. currentLine must match what the
 * pool shows, so the callers of ShowLines set it too.
 */
#include "framework/lists/content_loop.h"

#include "engine/description.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/scroll_view.h"
#include "util/object_log.h"

// Anchors the view to the middle of its parent, because screens place it relative to that.
static void TieToMiddle(Object& view) {
  // The middle and the size are read before the anchors and the pivot change, because they depend
  // on them, and are written back afterwards.
  const Vec3 middle = view.LocalPosition() + view.LocalRect().Centre() * view.LocalScale().Flat();
  const Vec2 size = view.Size();
  view.SetAnchors({});
  view.SetPivot({0.5f, 0.5f});
  view.SetSize(size);
  view.SetLocalPosition(middle);
}

bool ContentLoop::Prepare(const LoopContent* original) {
  if (!original) {
    Debug::LogError("the cell template does not derive from LoopContentBase", &object);
    return false;
  }
  Measure(original->GetContentSize());
  // The pool size and the scrolled line come from dividing by these distances. A negative space
  // can use up a cell's size, too.
  if (unitWidth <= 0 || unitHeight <= 0) {
    Debug::LogError("the cells of a list need a size", &object);
    return false;
  }
  if (!scroll) scroll = object.Get<ScrollView>();
  if (!contentsParent) contentsParent = scroll->content;
  contentsParent->SetPivot({0, 1});
  contentsParent->SetAnchors({{0, 1}, {IsVertical() ? 1.f : 0.f, 1}});
  LayoutNow();
  TieToMiddle(scroll->object);
  // A view 700 high with rows 112 apart holds 6.25 rows, rounded up to 7; the extra row makes 8.
  const Vec2 view = scroll->object.Size();
  (IsVertical() ? verticalContentCount : horizontalContentCount) =
      1 + int(std::ceil(IsVertical() ? view.y / unitHeight : view.x / unitWidth));
  return true;
}

void ContentLoop::Measure(Vec2 cell) {
  if (templateWidth <= 0) templateWidth = cell.x;
  if (templateHeight <= 0) templateHeight = cell.y;
  unitWidth = templateWidth + horizontalSpace;
  unitHeight = templateHeight + verticalSpace;
}

void ContentLoop::Start() {
  RefreshScrollContents();
  scroll->changed.Add(*this, [this](Vec2 position) { OnValueChange(position); });
}

void ContentLoop::RefreshScrollContents() {
  scroll->Stop();
  const int lines = (ElementCount() + LineLength() - 1) / LineLength();
  maxLine = std::max(0, lines - PoolLines());
  const float width = unitWidth * float(IsVertical() ? LineLength() : lines);
  const float height = unitHeight * float(IsVertical() ? lines : LineLength());
  const Vec2 size =
      IsVertical() ? Vec2{0, topSpace + height + bottomSpace} : Vec2{leftSpace + width + rightSpace, height};
  contentsParent->SetSizeDelta(size);
  // Three columns 100 apart are 300 wide, so left is -100 and they stand at -100, 0 and 100,
  // shifted by leftSpace.
  const float left = IsVertical() ? (unitWidth - width) / 2 : (templateWidth - size.x) / 2;
  contentShowStartPos = {leftSpace + left, (size.y - templateHeight) / 2 - topSpace};
  ResetScroll();
}

void ContentLoop::ResetScroll() {
  currentLine = 0;
  contentsParent->SetAnchoredPosition({});
  ShowLines(0, PoolLines());
  scroll->TellAnew();  // it may be scrolled back before this frame is drawn
}

void ContentLoop::RefreshInPlace(const std::function<void()>& refresh) {
  // Read before the refresh, which may scroll to the start; a list that became shorter limits it
  // below.
  const float scrolled = contentsParent->AnchoredPosition().y;
  refresh();
  const float most = std::max(0.f, contentsParent->Size().y - scroll->object.Size().y);
  contentsParent->SetAnchoredPosition({0, std::clamp(scrolled, 0.f, most)});
}

void ContentLoop::AdjustContent() {
  const Vec2 gone = contentsParent->AnchoredPosition();
  const float lines = IsVertical() ? (gone.y - topSpace) / unitHeight : (-gone.x - leftSpace) / unitWidth;
  const int line = int(std::clamp(lines, 0.f, float(maxLine)));
  if (line == currentLine) return;
  const int changed = std::min(PoolLines(), std::abs(line - currentLine));
  const bool comesAtEnd = line > currentLine && changed < PoolLines();
  ShowLines(comesAtEnd ? currentLine + PoolLines() : line, changed);
  currentLine = line;
}

void ContentLoop::ScrollTo(ptrdiff_t element) {
  const float before = unitHeight * float(element / LineLength());
  const float beyond = contentsParent->Size().y - scroll->object.Size().y;
  // 1 is the top and 0 the end: with 250 before the line and 1000 to scroll, the position is 0.75.
  const float position = beyond > 0 ? 1 - before / beyond : 1;
  scroll->SetVerticalPosition(element < ElementCount() ? std::max(position, 0.f) : 0);
}

void ContentLoop::ShowLines(int first, int count) {
  for (int line = first; line < first + count; ++line)
    for (int place = 0; place < LineLength(); ++place) {
      const int index = place + LineLength() * (line % PoolLines()), element = place + LineLength() * line;
      const Vec2 steps = IsVertical() ? Vec2(place, -line) : Vec2(line, -place);
      LoopContent& cell = CellAt(index);
      cell.SetPos(contentShowStartPos + steps * Vec2{unitWidth, unitHeight});
      if (element < ElementCount()) ShowElement(index, element);
      cell.object.SetActive(element < ElementCount());
    }
}

void ContentLoop::Describe(Description& d) {
  using T = ContentLoop;
  d.Members<&T::horizontalSpace, &T::verticalSpace, &T::topSpace, &T::bottomSpace, &T::leftSpace, &T::rightSpace,
            &T::templateWidth, &T::templateHeight, &T::horizontalContentCount, &T::verticalContentCount,
            &T::contentBaseTemplate>();
  d.OptionalMembers<&T::contentsParent, &T::scroll>();
}
