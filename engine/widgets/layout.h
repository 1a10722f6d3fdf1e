// Layouts place an object's children, or fit an object to what it holds. They run before each frame is drawn, the
// innermost first, and only where something has changed. Hidden children take no room.
#pragma once

#include "engine/align.h"
#include "engine/component.h"

class Object;

void LayoutNow();  // runs the layouts that wait for the next frame: sizes and places read afterwards are final

// Call this when the object's preferred size has changed, as with its text: the layouts on it and around it run again.
void MarkForLayout(Object& object);

class Layout : public Component {
 public:
  void Mark();  // makes the layout run again before the next frame

  void OnEnable() override { Mark(); }
  void OnRoomChanged() override { Mark(); }

 protected:
  template <class V>
  void Change(V& value, const V& to) {
    if (value == to) return;
    value = to;
    Mark();
  }

 private:
  friend class LayoutQueue;
  virtual void Apply() = 0;
  bool isMarked_ = false, isRunning_ = false;
};

// The base of layouts that place children. It anchors them to the upper left corner of its object.
class LayoutGroup : public Layout {
 public:
  const Edges& Padding() const { return padding_; }
  void SetPadding(Edges padding) { Change(padding_, padding); }
  Align GetAlign() const { return align_; }  // where the children lie in a larger area
  void SetAlign(Align align) { Change(align_, align); }

  virtual Vec2 ContentSize() const = 0;  // the size that its children need, including the padding

  static void Describe(Description& d);

 protected:
  std::vector<Object*> Placed() const;  // the children that take room
  Vec2 PaddingSize() const;
  Vec2 Room() const;  // the layout's size without the padding

  // A corner is the upper left one, measured from the upper left corner of the room, rightwards and downwards.
  Vec2 CornerOf(Vec2 size) const;  // the corner of a content of this size, by the layout's alignment
  void Place(Object& child, Vec2 corner) const;

 private:
  Edges padding_;
  Align align_ = Align::TopLeft;
};

// How long a layout makes its children: as they are, as PreferredSize says, or so that together they fill the room.
enum class ChildSize { Own, Preferred, Fill };
std::span<const EnumName<ChildSize>> NamesOf(ChildSize);

// Children one after the other.
class LineLayout : public LayoutGroup {
 public:
  float Spacing() const { return spacing_; }
  void SetSpacing(float spacing) { Change(spacing_, spacing); }
  ChildSize ChildWidth() const { return sizes_[0]; }
  void SetChildWidth(ChildSize size) { Change(sizes_[0], size); }
  ChildSize ChildHeight() const { return sizes_[1]; }
  void SetChildHeight(ChildSize size) { Change(sizes_[1], size); }

  Vec2 ContentSize() const override;
  static void Describe(Description& d);

 protected:
  explicit LineLayout(int axis) : axis_(axis) {}

 private:
  void Apply() override;
  void SizeChildren(const std::vector<Object*>& children, int axis);

  int axis_;  // 0: side by side, 1: one below the other
  float spacing_ = 0;
  ChildSize sizes_[2] = {ChildSize::Own, ChildSize::Own};
};

class HorizontalLayout : public LineLayout {
 public:
  HorizontalLayout() : LineLayout(0) {}
};

class VerticalLayout : public LineLayout {
 public:
  VerticalLayout() : LineLayout(1) {}
};

// Children in rows of equal cells.
class GridLayout : public LayoutGroup {
 public:
  Vec2 Cell() const { return cell_; }
  void SetCell(Vec2 size) { Change(cell_, size); }
  Vec2 Spacing() const { return spacing_; }
  void SetSpacing(Vec2 spacing) { Change(spacing_, spacing); }
  int Columns() const { return columns_; }
  void SetColumns(int count) { Change(columns_, count); }  // 0: as many columns as fit

  Vec2 ContentSize() const override;
  static void Describe(Description& d);

 private:
  void Apply() override;
  int ColumnsThatFit() const;
  Vec2 SizeOf(size_t children) const;

  Vec2 cell_{100, 100}, spacing_;
  int columns_ = 0;
};

// Gives its object the size of its text, or of the children that a layout beside it has placed.
class SizeFitter : public Layout {
 public:
  bool FitsWidth() const { return fits_[0]; }
  void SetFitsWidth(bool fits) { Change(fits_[0], fits); }
  bool FitsHeight() const { return fits_[1]; }
  void SetFitsHeight(bool fits) { Change(fits_[1], fits); }

  static void Describe(Description& d);

 private:
  void Apply() override;
  bool fits_[2] = {false, true};
};

// Overrides how the layout around it treats its object.
class LayoutElement : public Component {
 public:
  bool IsIgnored() const { return isIgnored_; }
  void SetIgnored(bool ignored);  // on: the object takes no room and stays where it is
  Vec2 Preferred() const { return preferred_; }
  void SetPreferred(Vec2 size);  // below 0 on an axis: the object's contents decide

  static void Describe(Description& d);

 private:
  bool isIgnored_ = false;
  Vec2 preferred_{-1, -1};
};

// Returns the size of the object's text or of its placed children; without any, its own size.
Vec2 PreferredSize(const Object& object);
