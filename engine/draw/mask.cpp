/*
 * Works out the rectangles of masks and reports masking pictures to the DrawOrder, which passes
 * them on to the objects below.
 */
#include "engine/draw/mask.h"

#include "engine/description.h"

static const KnownComponent<RectMask> rectMask;
static const KnownComponent<Mask> mask;
static const KnownComponent<SpriteMask> spriteMask;

Rect RectMask::LocalRect() const {
  const Rect all = object.LocalRect();
  // Padding wider than the rectangle gives a size of 0, never a negative one: 100 less 70 and 50
  // is 0.
  return {all.x + padding_.left, all.y + padding_.bottom, std::max(0.f, all.width - padding_.left - padding_.right),
          std::max(0.f, all.height - padding_.bottom - padding_.top)};
}

Affine RectMask::Place() const { return object.ToWorld() * Affine::Onto(LocalRect()); }

void RectMask::Describe(Description& d) {
  d.Property("padding", &RectMask::Padding, &RectMask::SetPadding);
  d.Field("softness", &RectMask::softness);
}

void Mask::SetShowsPicture(bool shows) {
  showsPicture_ = shows;
  // The walk stores the picture's visibility in its items, so it must run again.
  Rearrange();
}

void Mask::OnArrange(DrawOrder& order) {
  // Without a visual on the same object, nothing is clipped.
  if (const auto* picture = object.Get<Visual>()) order.ClipBelow(*picture, showsPicture_);
}

void Mask::Describe(Description& d) { d.Property("showsPicture", &Mask::ShowsPicture, &Mask::SetShowsPicture); }
