/*
 * Narrows the area that painting can reach, run by run. Confine first intersects the rectangles
 * that lie parallel to the axes into one scissor box, then paints the remaining masks into the
 * stencil buffer from the outermost inwards, and leaves a stencil test that passes only where the
 * run may show. Numbers grow from mask to mask, so those of earlier runs needn't be erased until
 * 255 is reached.
 */
#include "engine/draw/stencil.h"

#include <epoxy/gl.h>

#include <ranges>

#include "engine/draw/mask.h"
#include "engine/draw/painter.h"
#include "engine/draw/shader.h"

Stencil::Stencil(const DrawList& list, const Affine& view, RenderTexture* target, Vec2 size)
    : list_(list), view_(view), target_(target), size_(size), high_(size) {}

Stencil::~Stencil() {
  glDisable(GL_SCISSOR_TEST);
  glDisable(GL_STENCIL_TEST);
}

bool Stencil::Confine(const DrawList::Run& run) {
  if (run.clip == clip_ && run.maskMode == maskMode_) return false;
  clip_ = run.clip;
  maskMode_ = run.maskMode;
  const auto painted = ScissorAll();
  glDisable(GL_STENCIL_TEST);
  if (painted.empty() && maskMode_ == MaskMode::None) return false;
  PaintAll(painted);
  return true;
}

// Returns the masks for which the scissors aren't enough, the innermost first.
std::vector<const Clipping*> Stencil::ScissorAll() {
  low_ = {0, 0};
  high_ = size_;
  std::vector<const Clipping*> others;
  for (const Clipping* clip = clip_; clip; clip = clip->outer)
    if (!clip->rect || !Scissor(clip->rect->Place())) others.push_back(clip);
  SetScissors();
  return others;
}

void Stencil::SetScissors() const {
  const Vec2 seen = high_ - low_;
  glEnable(GL_SCISSOR_TEST);
  // Rectangles that don't overlap leave high_ below low_; glScissor refuses negative sizes, so the
  // box becomes empty instead.
  glScissor(int(low_.x), int(low_.y), std::max(0, int(seen.x)), std::max(0, int(seen.y)));
}

void Stencil::Within(const Affine& rectangle, const std::function<void()>& paint) {
  const std::pair before(low_, high_);
  Scissor(rectangle);
  SetScissors();
  paint();
  std::tie(low_, high_) = before;
  SetScissors();
}

void Stencil::PaintAll(const std::vector<const Clipping*>& masks) {
  // The extra 1 is for the sprite masks. last_ begins at 255, so the first call always clears; at
  // 253 one mask still fits, with 254 and 255.
  if (last_ + masks.size() + 1 > 255) Clear();
  inside_ = 0;
  glEnable(GL_STENCIL_TEST);
  glDepthFunc(GL_ALWAYS);  // masks are painted without a depth test
  glColorMask(false, false, false, false);
  for (const Clipping* clip : masks | std::views::reverse) {
    BeginMask();
    clip->rect ? Paint(*clip->rect) : Paint(*clip->picture);
  }
  if (maskMode_ == MaskMode::None)
    glStencilFunc(GL_EQUAL, inside_, 0xff);
  else
    PaintSpriteMasks();
  glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
  glColorMask(true, true, true, true);
  glDepthFunc(GL_LEQUAL);
}

void Stencil::Clear() {
  if (target_) target_->NeedStencil();
  // glClear obeys the scissors: numbers outside the current box would survive and could match
  // later masks.
  glDisable(GL_SCISSOR_TEST);
  glClear(GL_STENCIL_BUFFER_BIT);
  glEnable(GL_SCISSOR_TEST);
  last_ = 0;
}

// Sets up the stencil so that a mask writes its number, but only inside the masks around it.
void Stencil::BeginMask() {
  ++last_;
  glStencilFunc(inside_ ? GL_EQUAL : GL_ALWAYS, inside_ ? inside_ : last_, 0xff);
  // Example with last_ at 4: the outer mask writes 5, the next one raises 5 to 6. Where its quads
  // overlap, the value is no longer 5, so it isn't raised twice.
  glStencilOp(GL_KEEP, GL_KEEP, inside_ ? GL_INCR : GL_REPLACE);
  inside_ = last_;
}

void Stencil::PaintSpriteMasks() {
  const int around = inside_;
  BeginMask();
  for (const Visual* mask : list_.SpriteMasks()) Paint(*mask);
  // All sprite masks share one number. Outside them but within other masks the value is still
  // `around`; with no other masks, anything but their number will do.
  if (maskMode_ == MaskMode::Inside)
    glStencilFunc(GL_EQUAL, inside_, 0xff);
  else if (around)
    glStencilFunc(GL_EQUAL, around, 0xff);
  else
    glStencilFunc(GL_NOTEQUAL, inside_, 0xff);
}

static const Material& MaskMaterial() {
  static const Material material("mask");
  return material;
}

void Stencil::Paint(const Visual& picture) {
  MaskMaterial().GetShader().Use(MaskMaterial(), {view_});
  for (const DrawList::Run& run : list_.Of(picture)) PaintQuads(run.texture.Get(), run.first, run.first + run.count);
}

// ---- rectangles

void Stencil::Paint(const RectMask& mask) {
  MaskMaterial().GetShader().Use(MaskMaterial(), {view_ * mask.Place()});
  PaintQuads(nullptr, DrawList::unitQuad, DrawList::unitQuad + 1);
}

bool Stencil::Scissor(const Affine& rectangle) {
  constexpr float least = 0.05f;  // of a pixel
  const Affine pixels{{size_.x / 2, 0}, {0, size_.y / 2}, {0, 0, 1}, {size_.x / 2, size_.y / 2}};
  const Affine place = pixels * view_ * rectangle;
  const Vec2 x = place.xAxis.Flat(), y = place.yAxis.Flat();
  // A quarter turn swaps the axes but keeps the edges parallel to the card's, so it fits the
  // scissors too.
  const bool isUpright = std::abs(x.y) + std::abs(y.x) < least, isOnSide = std::abs(x.x) + std::abs(y.y) < least;
  if (!isUpright && !isOnSide) return false;
  const Vec2 from = place.origin.Flat(), to = from + x + y;
  low_ = {std::max(low_.x, std::round(std::min(from.x, to.x))), std::max(low_.y, std::round(std::min(from.y, to.y)))};
  high_ = {std::min(high_.x, std::round(std::max(from.x, to.x))),
           std::min(high_.y, std::round(std::max(from.y, to.y)))};
  return true;
}
