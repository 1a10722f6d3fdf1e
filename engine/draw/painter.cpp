#include "engine/draw/painter.h"

#include <epoxy/gl.h>

#include "engine/draw/material.h"
#include "engine/draw/shader.h"

using Run = DrawList::Run;

static bool IsAlike(const Run& a, const Run& b) {
  return a.texture == b.texture && a.material == b.material && a.clip == b.clip;
}

Painter::Painter(const DrawList& list, std::span<const Run> runs, const Affine& view) : list_(list), view_(view) {
  constexpr int shortGap = 64;  // unseen quads are cheaper than another call
  const Affine seen = view.Inverse();
  const Vec2 reach{std::abs(seen.xAxis.x) + std::abs(seen.yAxis.x), std::abs(seen.xAxis.y) + std::abs(seen.yAxis.y)};
  const Vec2 low = seen.origin.Flat() - reach, high = seen.origin.Flat() + reach;
  for (const Run& run : runs) {
    if (run.high.x <= low.x || run.high.y <= low.y || run.low.x >= high.x || run.low.y >= high.y) continue;
    const int end = run.first + run.count;
    if (!batches_.empty() && IsAlike(*batches_.back().run, run) && run.first <= batches_.back().end + shortGap)
      batches_.back().end = end;
    else
      batches_.push_back({&run, run.first, end});
  }
}

void Painter::Paint() const {
  static const Material standard;
  static Texture white(Bitmap(1, 1, Colour()));
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  list_.Bind();
  const Material* used = nullptr;
  for (const Batch& batch : batches_) {
    const Material& material = batch.run->material ? *batch.run->material : standard;
    if (std::exchange(used, &material) != &material) material.GetShader().Use(material, view_);
    const auto own = material.Get<Asset<Texture>>("_MainTex");
    Texture* texture = own ? own.Get() : batch.run->texture.Get();
    glBindTexture(GL_TEXTURE_2D, (texture ? *texture : white).NameOnGpu());
    const size_t first = batch.first * 6 * sizeof(uint32_t);
    glDrawElements(GL_TRIANGLES, (batch.end - batch.first) * 6, GL_UNSIGNED_INT, reinterpret_cast<const void*>(first));
  }
}
