#include "engine/draw/painter.h"

#include <epoxy/gl.h>

#include "engine/draw/mask.h"
#include "engine/draw/material.h"
#include "engine/draw/shader.h"
#include "engine/draw/stencil.h"

using Run = DrawList::Run;

static bool UsesPlace(const Run& run) { return run.material && run.material->GetShader().UsesPlace(); }

static bool IsAlike(const Run& a, const Run& b) {
  return a.texture == b.texture && a.material == b.material && a.clip == b.clip && a.maskMode == b.maskMode &&
         !UsesPlace(a);
}

static const RectMask* SoftMaskOf(const Run& run) {
  for (const Clipping* clip = run.clip; clip; clip = clip->outer)
    if (clip->rect && clip->rect->softness != Vec2{}) return clip->rect;
  return nullptr;
}

static Surroundings SurroundingsOf(const Run& run, const Affine& view) {
  Surroundings around{view};
  const Object& object = run.visual->object;
  if (UsesPlace(run)) around.place = (object.ToWorld() * Affine::Onto(object.LocalRect())).Inverse();
  if (const RectMask* mask = SoftMaskOf(run)) {
    const Vec2 size = mask->LocalRect().Size();
    around.softMask = mask->Place().Inverse();
    around.softness = {mask->softness.x / std::max(size.x, 1e-6f), mask->softness.y / std::max(size.y, 1e-6f)};
  }
  return around;
}

Painter::Painter(const DrawList& list, std::span<const Run> runs, const Affine& view) : list_(list), view_(view) {
  constexpr int shortGap = 64;  // unseen quads are cheaper than another call
  const Affine seen = view.Inverse();
  const Vec2 reach{std::abs(seen.xAxis.x) + std::abs(seen.yAxis.x), std::abs(seen.xAxis.y) + std::abs(seen.yAxis.y)};
  const Vec2 low = seen.origin.Flat() - reach, high = seen.origin.Flat() + reach;
  bool goesOn = false;  // no hidden mask since the last batch
  for (const Run& run : runs) {
    if (run.high.x <= low.x || run.high.y <= low.y || run.low.x >= high.x || run.low.y >= high.y) continue;
    const int end = run.first + run.count;
    if (!run.isShown)
      goesOn = false;
    else if (goesOn && IsAlike(*batches_.back().run, run) && run.first <= batches_.back().end + shortGap)
      batches_.back().end = end;
    else
      batches_.push_back({&run, run.first, end});
    goesOn |= run.isShown;
  }
}

void Painter::Paint(RenderTexture* target, Vec2 size) const {
  static const Material standard;
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  list_.Buffer().Bind();
  Stencil stencil(list_, view_, target, size);
  std::pair<const Material*, const RectMask*> used;
  for (const Batch& batch : batches_) {
    if (stencil.Confine(*batch.run)) used = {};
    const Material& material = batch.run->material ? *batch.run->material : standard;
    const std::pair wanted(&material, SoftMaskOf(*batch.run));
    if (std::exchange(used, wanted) != wanted || UsesPlace(*batch.run))
      material.GetShader().Use(material, SurroundingsOf(*batch.run, view_));
    const auto own = material.Get<Asset<Texture>>("_MainTex");
    Texture* const texture = (own ? own : batch.run->texture).Get();
    if (texture && material.GetShader().UsesMipmaps()) texture->NeedMipmaps();
    PaintQuads(texture, batch.first, batch.end);
  }
}

void PaintQuads(Texture* texture, int first, int end) {
  glBindTexture(GL_TEXTURE_2D, (texture ? *texture : Texture::White()).NameOnGpu());
  QuadBuffer::Paint(first, end);
}
