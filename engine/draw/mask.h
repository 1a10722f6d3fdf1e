// Masks: objects below a mask's object are seen only inside the mask. Masks may be nested, and turned.
#pragma once

#include "engine/draw/sprite_renderer.h"

// Shows the objects below only inside the rectangle of its own object.
class RectMask : public Arranged {
 public:
  Edges Padding() const { return padding_; }  // makes the rectangle smaller, negative values larger
  void SetPadding(Edges padding) { padding_ = padding; }
  Rect LocalRect() const;
  Affine Place() const;  // maps the square between (0, 0) and (1, 1) to that rectangle in the world

  // The width in units of the soft edges: x at the left and right, y at the top and bottom. Of nested masks only the
  // innermost soft one is soft.
  Vec2 softness;

  void OnArrange(DrawOrder& order) override { order.ClipBelow(*this); }
  static void Describe(Description& d);

 private:
  Edges padding_;
};

// Shows the objects below only inside the picture of its own object.
class Mask : public Arranged {
 public:
  bool ShowsPicture() const { return showsPicture_; }  // whether the masking picture itself is visible, too
  void SetShowsPicture(bool shows);

  void OnArrange(DrawOrder& order) override;
  static void Describe(Description& d);

 private:
  bool showsPicture_ = true;
};

// A sprite that isn't visible itself, but limits all visuals that have a MaskMode, wherever they are in the tree.
class SpriteMask : public SpriteRenderer {
 public:
  void OnArrange(DrawOrder& order) override { order.AddSpriteMask(*this); }
};
