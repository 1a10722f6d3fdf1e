// ContentLoopHorizontal<T>: a list that is scrolled sideways, in one or more rows; see content_loop_vertical.h.
#pragma once

#include "framework/lists/content_loop.h"

template <class T, class Cell = LoopContentBase<T>>
class ContentLoopHorizontal : public ContentLoopOf<T, Cell> {
 public:
  ContentLoopHorizontal() : ContentLoopOf<T, Cell>(ContentLoop::Way::Horizontal) {}

  virtual void OnValueChangeHorizontal(Vec2 /*position*/) { this->AdjustContent(); }  // an override calls this

 private:
  void OnValueChange(Vec2 position) final { OnValueChangeHorizontal(position); }
};
