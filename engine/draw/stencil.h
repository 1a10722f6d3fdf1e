// Stencil: confines painting to a visual's masks. Upright rectangles need only the card's scissors; all other masks are
// painted into the card's stencil buffer, each with a number of its own.
#pragma once

#include "engine/draw/draw_list.h"

class Stencil {
 public:
  Stencil(const DrawList& list, const Affine& view, RenderTexture* target, Vec2 size);
  ~Stencil();

  // Confines all painting from now on to the run's masks. Returns true if a mask had to be painted for that.
  bool Confine(const DrawList::Run& run);
  // Confines `paint` to an upright rectangle as well. `rectangle` maps the square between (0, 0) and (1, 1) to it.
  void Within(const Affine& rectangle, const std::function<void()>& paint);

 private:
  std::vector<const Clipping*> ScissorAll();
  bool Scissor(const Affine& rectangle);  // returns false if the rectangle is turned
  void SetScissors() const;
  void PaintAll(const std::vector<const Clipping*>& masks);
  void Paint(const RectMask& mask);
  void Paint(const Visual& picture);
  void PaintSpriteMasks();
  void BeginMask();
  void Clear();

  const DrawList& list_;
  const Affine view_;
  RenderTexture* const target_;
  const Vec2 size_;

  const Clipping* clip_ = nullptr;
  MaskMode maskMode_ = MaskMode::None;
  Vec2 low_, high_;  // the corners of the scissors' rectangle, in pixels
  int inside_ = 0;   // the stencil's value inside all masks so far; 0 if there are none
  int last_ = 255;   // the value that was used last
};
