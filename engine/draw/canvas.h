// Canvases and sorting groups: what an object and all below it have in common.
#pragma once

#include "engine/draw/sorted.h"

// Lifts them out of the tree's order to its own layer and order. What has an order itself keeps that.
class Canvas : public Sorted {
 public:
  bool IsLifted() const { return isLifted_; }  // off, as at the start: they are drawn where they stand in the tree
  void SetLifted(bool lifted);

  void OnArrange(DrawOrder& order) override;
  static void Describe(Description& d);

 private:
  bool isLifted_ = false;
};

// Draws them together, as one: their own layers and orders count only among themselves.
class SortingGroup : public Sorted {
 public:
  void OnArrange(DrawOrder& order) override { order.DrawTogether(GetDrawKey()); }
};

// Keeps its object as large as the screen, in canvas units (see Screen::CanvasSize), whether it lies in the scene or in
// the overlay.
class MainCanvas : public Component {
 public:
  void OnCreate() override;

 private:
  void Fit();
};
