// Masks: objects below a mask's object are seen only inside the mask. Masks may be nested, and turned.
#pragma once

#include "engine/draw/sprite_renderer.h"

// Lets only the object's rectangle be seen.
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

// Lets only what lies inside the object's own picture be seen.
class Mask : public Arranged {
 public:
  bool ShowsPicture() const { return showsPicture_; }
  void SetShowsPicture(bool shows);

  void OnArrange(DrawOrder& order) override;
  static void Describe(Description& d);

 private:
  bool showsPicture_ = true;
};

// Is not seen itself, but limits all visuals with a MaskMode, wherever they stand in the tree.
class SpriteMask : public SpriteRenderer {
 public:
  void OnArrange(DrawOrder& order) override { order.AddSpriteMask(*this); }
};
