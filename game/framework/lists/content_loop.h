// The common base of the vertical and the horizontal list. content_loop_vertical.h shows how lists are used.
#pragma once

#include "engine/object.h"
#include "engine/widgets/scroll_view.h"
#include "framework/lists/loop_content_base.h"

// Places the cells. A line is a row of a vertical list, or a column of a horizontal one. There are cells for as many
// lines as can be visible, plus one; line L of the list is shown by line L % PoolLines() of the pool.
class ContentLoop : public Component {
 public:
  void RefreshScrollContents();  // fits the scrolled area to the number of elements, and scrolls to the first one
  void ResetScroll();            // scrolls to the first element
  // Runs a function that fills the list anew, and then restores the scroll position. Only for vertical lists.
  void RefreshInPlace(const std::function<void()>& refresh);
  ScrollView& GetScrollRect() const { return *scroll; }

  static void Describe(Description& d);

 protected:
  enum class Way { Horizontal, Vertical };
  explicit ContentLoop(Way way) : way(way) {}

  bool Prepare(const LoopContent* original);  // measures what the pool needs; false when there can be no list
  void Start();                               // call it when the pool is filled
  void AdjustContent();                       // moves cells to where the player has scrolled
  void ScrollTo(ptrdiff_t element);
  int LineLength() const { return std::max(1, IsVertical() ? horizontalContentCount : verticalContentCount); }
  int PoolLines() const { return IsVertical() ? verticalContentCount : horizontalContentCount; }

  virtual int ElementCount() const = 0;
  virtual LoopContent& CellAt(int index) const = 0;
  virtual void ShowElement(int index, int element) = 0;
  virtual void OnValueChange(Vec2 position) = 0;

  // Cells lie in the middle of the list; leftSpace shifts them. In a horizontal list they begin at its left edge.
  float topSpace = 0, bottomSpace = 0, leftSpace = 0, rightSpace = 0;
  float horizontalSpace = 0, verticalSpace = 0;              // between cells
  float templateWidth = 0, templateHeight = 0;               // the size of a cell; 0: the template's size
  int horizontalContentCount = 1, verticalContentCount = 1;  // the number in the scroll direction is computed
  Ref<Object> contentBaseTemplate;                           // the template of a cell
  Ref<Object> contentsParent;                                // the cells' parent; by default the scrolled content
  Ref<ScrollView> scroll;                                    // by default the scroll view on the list's own object

 private:
  bool IsVertical() const { return way == Way::Vertical; }
  void Measure(Vec2 cell);
  void ShowLines(int first, int count);

  const Way way;
  float unitWidth = 0, unitHeight = 0;  // the distance from one cell to the next
  int currentLine = 0, maxLine = 0;     // the list's first line that has cells now, and its highest possible value
  Vec2 contentShowStartPos;             // where the first cell is
};

template <class T, class Cell>
class ContentLoopOf : public ContentLoop {
 public:
  using FuncList = typename LoopContentBase<T>::FuncList;

  // Makes the cells and shows the first elements. Call it once; every cell gets the functions.
  void Init(std::vector<T> elements, const FuncList& funcList = {}) {
    const Cell* original = contentBaseTemplate ? contentBaseTemplate->template Get<Cell>() : nullptr;
    if (!Prepare(original)) return;
    infoList = std::move(elements);
    for (int i = 0; i < LineLength() * PoolLines(); ++i) {
      contentClones.push_back(Instantiate(*original, contentsParent.Get()));
      contentClones.back()->Init(funcList);
    }
    Start();
  }

  // Shows other elements, from the first.
  void RefreshInfoList(std::vector<T> elements) {
    infoList = std::move(elements);
    RefreshScrollContents();
  }

  // Fills the cells again where they are, after what they show of their elements has changed.
  void RedrawNoRefreshLoop() {
    for (const Ref<Cell>& cell : contentClones)
      if (cell->object.IsActiveSelf()) ContentSetInfo(*cell, cell->Info());
  }

  // Shows an element in a cell. To redraw a cell, call BaseContentSetInfo(*cell, cell->Info()).
  void BaseContentSetInfo(Cell& cell, const T& info) {
    cell.SetInfo(info);
    ContentSetInfo(cell, cell.Info());
  }
  // Fills the cell: by default with its own Show(info).
  virtual void ContentSetInfo([[maybe_unused]] Cell& cell, [[maybe_unused]] const T& info) {
    if constexpr (requires { cell.Show(info); }) cell.Show(info);
  }

  const std::vector<T>& InfoList() const { return infoList; }
  const std::vector<Ref<Cell>>& GetContentsList() const { return contentClones; }  // the pool, line by line

 protected:
  explicit ContentLoopOf(Way way) : ContentLoop(way) { RegisterAtStartUp<Cell>(); }

  std::vector<T> infoList;
  std::vector<Ref<Cell>> contentClones;

 private:
  int ElementCount() const final { return int(infoList.size()); }
  LoopContent& CellAt(int index) const final { return *contentClones.at(index); }
  void ShowElement(int index, int element) final { BaseContentSetInfo(*contentClones[index], infoList[element]); }
};
