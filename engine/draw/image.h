// Image: a sprite that fills its object's rectangle, or part of it. A sprite's border keeps its size when the rest is
// stretched.
#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/visual.h"

enum class Fill {
  Whole,  // always shows the whole picture
  Right,  // from here to Down: the visible part grows in this direction
  Left,
  Up,
  Down,
  Circle,   // clockwise about the middle, from the top
  Quarter,  // clockwise about the lower left corner, from above it
};
std::span<const EnumName<Fill>> NamesOf(Fill);

class Image : public Visual {
 public:
  const Asset<Sprite>& GetSprite() const { return sprite_; }  // if unset, the image is a plain colour
  void SetSprite(Asset<Sprite> sprite);
  void SetNativeSize();  // makes the object as large as the sprite

  Fill GetFill() const { return fill_; }
  void SetFill(Fill fill);
  float FillAmount() const { return fillAmount_; }  // the value that was set; values outside 0 to 1 are drawn as 0 or 1
  void SetFillAmount(float amount);
  bool KeepsAspect() const { return keepsAspect_; }  // if true, the picture may not fill the whole rectangle
  void SetKeepsAspect(bool keeps);

  static void Describe(Description& d);

 protected:
  void Draw(Mesh& mesh) override;

 private:
  Rect DrawnArea() const;
  void DrawStretched(Mesh& mesh, Rect area, Rect uv) const;
  void DrawAround(Mesh& mesh, Vec2 point, float turns, Rect area, Rect uv) const;
  template <class V>
  void Change(V& value, V to);

  Asset<Sprite> sprite_;
  Fill fill_ = Fill::Whole;
  float fillAmount_ = 1;
  bool keepsAspect_ = false;
};
