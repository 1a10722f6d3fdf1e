/*
 * Works out the sizes and places of objects in layouts. A changed setting or room leads to Mark,
 * which puts the layout into the world's queue, and LayoutNow runs that queue at once. Groups take
 * their children from Placed, size them, and position them with CornerOf and Place; ContentSize
 * tells what they need without moving anything. PreferredSize links nested layouts, because a
 * fitter or an outer line asks it about an object that may hold a group itself.
 */
#include "engine/widgets/layout.h"

#include "engine/description.h"
#include "engine/text/text.h"
#include "engine/widgets/layout_queue.h"
#include "engine/world.h"

static const KnownComponent<HorizontalLayout> knownHorizontal;
static const KnownComponent<VerticalLayout> knownVertical;
static const KnownComponent<GridLayout> knownGrid;
static const KnownComponent<SizeFitter> knownFitter;
static const KnownComponent<LayoutElement> knownElement;

static void SetLength(Object& object, int axis, float length) {
  Vec2 size = object.Size();
  size[axis] = length;
  object.SetSize(size);
}

void LayoutNow() { World::Current().layouts->Run(); }

void MarkForLayout(Object& object) {
  object.TellRoom();
  // The parent is told too, because a group on it may place this object by the size that has
  // changed.
  if (object.Parent()) object.Parent()->TellRoom();
}

Vec2 PreferredSize(const Object& object) {
  const auto* group = object.Get<LayoutGroup>();
  const auto* text = object.Get<Text>();
  // A group goes before a text, and either before the object's own size. A LayoutElement then
  // overrides single axes: {-1, 50} keeps the width found here and makes the height 50.
  Vec2 size = group ? group->ContentSize() : text ? text->PreferredSize() : object.Size();
  if (const auto* element = object.Get<LayoutElement>())
    for (int axis : {0, 1})
      if (element->Preferred()[axis] >= 0) size[axis] = element->Preferred()[axis];
  return size;
}

void Layout::Mark() {
  // Marks are ignored while isRunning_ is set, so size changes that a layout causes in that time
  // do not queue it again.
  if (IsRunning() && !isRunning_) World::Current().layouts->Add(*this);
}

// ---- groups

std::vector<Object*> LayoutGroup::Placed() const {
  std::vector<Object*> placed;
  for (Object* child : object.Children()) {
    if (!child->IsActiveSelf()) continue;
    const auto* element = child->Get<LayoutElement>();
    if (!element || !element->IsIgnored()) placed.push_back(child);
  }
  return placed;
}

Vec2 LayoutGroup::PaddingSize() const { return {padding_.left + padding_.right, padding_.bottom + padding_.top}; }
Vec2 LayoutGroup::Room() const { return object.Size() - PaddingSize(); }

Vec2 LayoutGroup::CornerOf(Vec2 size) const {
  const Vec2 left = Room() - size, share = ShareOf(align_);
  // Shares count upwards but corners downwards, hence 1 - share.y: with 60 units left over, a
  // share of 1 gives 0, the top, and a share of 0 gives 60.
  return {left.x * share.x, left.y * (1 - share.y)};
}

void LayoutGroup::Place(Object& child, Vec2 corner) const {
  // Read before the anchors change, because the size may depend on them. With both anchors in one
  // point, the size delta is the size itself.
  const Vec2 size = child.Size(), pivot = child.Pivot();
  child.SetAnchors({{0, 1}, {0, 1}});
  child.SetSizeDelta(size);
  // Upwards is positive, so distances from the top are subtracted: padding 5, corner 10, height 40
  // and a pivot in the middle give -5 - 10 - 20 = -35.
  child.SetAnchoredPosition(
      {padding_.left + corner.x + size.x * pivot.x, -padding_.top - corner.y - size.y * (1 - pivot.y)});
}

void LayoutGroup::Describe(Description& d) {
  d.Property("padding", &LayoutGroup::Padding, &LayoutGroup::SetPadding);
  d.Property("align", &LayoutGroup::GetAlign, &LayoutGroup::SetAlign);
}

// ---- lines

std::span<const EnumName<ChildSize>> NamesOf(ChildSize) {
  static constexpr EnumName<ChildSize> names[] = {
      {"own", ChildSize::Own}, {"preferred", ChildSize::Preferred}, {"fill", ChildSize::Fill}};
  return names;
}

// Returns the total size of children that are placed one after the other along the axis.
template <class SizeOf>
static Vec2 Extent(const std::vector<Object*>& children, int axis, float spacing, SizeOf sizeOf) {
  Vec2 extent;
  for (const Object* child : children) {
    const Vec2 size = std::invoke(sizeOf, *child);
    // Spacing lies only between children: three of 100 with a spacing of 10 make 320. Across the
    // axis the largest child counts.
    extent[axis] += size[axis] + (child == children.front() ? 0 : spacing);
    extent[1 - axis] = std::max(extent[1 - axis], size[1 - axis]);
  }
  return extent;
}

Vec2 LineLayout::ContentSize() const {
  const Vec2 extent = Extent(Placed(), axis_, spacing_, [this](const Object& child) {
    const Vec2 own = child.Size(), preferred = PreferredSize(child);
    // Fill counts as preferred here, since a share of the room would make the needed size depend
    // on the present one.
    return Vec2{sizes_[0] == ChildSize::Own ? own.x : preferred.x, sizes_[1] == ChildSize::Own ? own.y : preferred.y};
  });
  return extent + PaddingSize();
}

void LineLayout::SizeChildren(const std::vector<Object*>& children, int axis) {
  const float gaps = axis == axis_ ? spacing_ * float(children.size() - 1) : 0;
  // Along the line the children share what the gaps leave: in a room of 320, three with a spacing
  // of 10 get 100 each. Across it, each gets the whole room.
  const float share = (Room()[axis] - gaps) / (axis == axis_ ? float(children.size()) : 1);
  for (Object* child : children) {
    if (sizes_[axis] == ChildSize::Preferred) SetLength(*child, axis, PreferredSize(*child)[axis]);
    if (sizes_[axis] == ChildSize::Fill) SetLength(*child, axis, share);
  }
}

void LineLayout::Apply() {
  const auto children = Placed();
  for (int axis : {0, 1}) SizeChildren(children, axis);  // widths first, because a text's height depends on its width
  // Measured after the children have been sized, so that the alignment works with their new
  // lengths.
  const Vec2 extent = Extent(children, axis_, spacing_, &Object::Size);
  Vec2 corner = CornerOf(extent);
  for (Object* child : children) {
    // Across the line each child is aligned by its own size, not as part of a block as large as
    // the largest.
    corner[1 - axis_] = CornerOf(child->Size())[1 - axis_];
    Place(*child, corner);
    corner[axis_] += child->Size()[axis_] + spacing_;
  }
}

void LineLayout::Describe(Description& d) {
  LayoutGroup::Describe(d);
  d.Property("spacing", &LineLayout::Spacing, &LineLayout::SetSpacing);
  d.Property("childWidth", &LineLayout::ChildWidth, &LineLayout::SetChildWidth);
  d.Property("childHeight", &LineLayout::ChildHeight, &LineLayout::SetChildHeight);
}

// ---- grids

int GridLayout::ColumnsThatFit() const {
  if (columns_ > 0) return columns_;
  const float pitch = cell_.x + spacing_.x;
  // The last column needs no spacing after it, so one spacing is added to the room: (320 + 10) /
  // 110 gives 3 columns. The small addend keeps a quotient rounded to just under 3 from becoming
  // 2. A room that is too narrow still gets one column.
  return pitch > 0 ? std::max(1, int((Room().x + spacing_.x) / pitch + 0.001f)) : 1;
}

Vec2 GridLayout::SizeOf(size_t children) const {
  const int count = int(children), columns = std::min(ColumnsThatFit(), count);
  // Must come before the division, as columns is 0 here too.
  if (count == 0) return {};
  // Rounds up: 7 children in 3 columns take 3 rows.
  const int rows = (count + columns - 1) / columns;
  return (cell_ + spacing_) * Vec2{float(columns), float(rows)} - spacing_;
}

Vec2 GridLayout::ContentSize() const { return SizeOf(Placed().size()) + PaddingSize(); }

void GridLayout::Apply() {
  const auto children = Placed();
  const Vec2 first = CornerOf(SizeOf(children.size()));
  const int columns = ColumnsThatFit();
  for (int i = 0; i < int(children.size()); ++i) {
    children[i]->SetSize(cell_);
    // With 3 columns, the child at index 5 goes to column 2 of row 1, both counted from 0. An
    // unfinished last row starts at the block's left edge.
    Place(*children[i], first + (cell_ + spacing_) * Vec2{float(i % columns), float(i / columns)});
  }
}

void GridLayout::Describe(Description& d) {
  LayoutGroup::Describe(d);
  d.Property("cell", &GridLayout::Cell, &GridLayout::SetCell);
  d.Property("spacing", &GridLayout::Spacing, &GridLayout::SetSpacing);
  d.Property("columns", &GridLayout::Columns, &GridLayout::SetColumns);
}

// ---- single objects

void SizeFitter::Apply() {
  // The width is set before the height is asked for, so a text that wraps is measured at its new
  // width.
  for (int axis : {0, 1})
    if (fits_[axis]) SetLength(object, axis, PreferredSize(object)[axis]);
}

void SizeFitter::Describe(Description& d) {
  d.Property("width", &SizeFitter::FitsWidth, &SizeFitter::SetFitsWidth);
  d.Property("height", &SizeFitter::FitsHeight, &SizeFitter::SetFitsHeight);
}

void LayoutElement::SetIgnored(bool ignored) {
  isIgnored_ = ignored;
  // An element is not a layout and has no Mark, so it reaches the group on the parent this way,
  // even if the value is the same as before.
  MarkForLayout(object);
}

void LayoutElement::SetPreferred(Vec2 size) {
  preferred_ = size;
  MarkForLayout(object);
}

void LayoutElement::Describe(Description& d) {
  d.Property("ignored", &LayoutElement::IsIgnored, &LayoutElement::SetIgnored);
  d.Property("preferred", &LayoutElement::Preferred, &LayoutElement::SetPreferred);
}
