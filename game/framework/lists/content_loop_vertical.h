// ContentLoopVertical<T>: a list of any length, scrolled up and down, in one or more columns. It has only as many cells
// as can be seen and fills them again as they come into view. A list needs a cell class, a list class and their
// templates:
//
//   class TitleContent : public LoopContentBase<ShougouId> {
//    public:
//     void Init(const FuncList& funcList) override { button->OnClick.Add(Calls(funcList, 0)); }
//     void Show(ShougouId id) { ShowSprite(*picture, PictureOf(id)); }
//     ...
//   };
//   class TitleList : public ContentLoopVertical<ShougouId, TitleContent> {};  // fills each cell with its Show
//   static const KnownComponent<TitleList> known;                              // registers the cell class, too
//
//   List  list  @c 0,-40 600x700   -> titles
//     + TitleList contentBaseTemplate=TitleContent horizontalContentCount=3 verticalSpace=12
//
//   titles->Init(ids, {[this](ShougouId id) { TapShougou(id); }});  // once
//   titles->RefreshInfoList(sortedIds);                             // whenever the elements change
#pragma once

#include "framework/lists/content_loop.h"

template <class T, class Cell = LoopContentBase<T>>
class ContentLoopVertical : public ContentLoopOf<T, Cell> {
 public:
  ContentLoopVertical() : ContentLoopOf<T, Cell>(ContentLoop::Way::Vertical) {}

  void AdjustContentVertical() { this->AdjustContent(); }
  virtual void OnValueChangeVertical(Vec2 /*position*/) { AdjustContentVertical(); }  // an override calls this

  // Scrolls to the element's line, or to the end when it isn't there.
  void UpdateVerticalScrollbar(const T& info) {
    this->ScrollTo(std::ranges::find(this->infoList, info) - this->infoList.begin());
  }

 private:
  void OnValueChange(Vec2 position) final { OnValueChangeVertical(position); }
};
