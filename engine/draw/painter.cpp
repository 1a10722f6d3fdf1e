#include "engine/draw/painter.h"

#include <epoxy/gl.h>

#include "engine/draw/hiding.h"
#include "engine/draw/mask.h"
#include "engine/draw/material.h"
#include "engine/draw/packed_texture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/shader.h"
#include "engine/draw/view_space.h"
#include "engine/world.h"

using Run = DrawList::Run;

static bool UsesPlace(const Run& run) { return run.Material() && run.Material()->GetShader().UsesPlace(); }

static Surroundings SurroundingsOf(const Batch& batch, const Affine& view) {
  const Run& run = *batch.run;
  Surroundings around{.view = view, .shift = batch.shift};
  if (UsesPlace(run)) around.place = PlaceOf(*run.visual).Inverse();
  if (const RectMask* mask = SoftMaskOf(run)) {
    const Vec2 size = mask->LocalRect().Size();
    around.softMask = mask->Place().Inverse();
    around.softness = {mask->softness.x / std::max(size.x, 1e-6f), mask->softness.y / std::max(size.y, 1e-6f)};
  }
  return around;
}

void RehearsePainting(const BatchList& batches) {
  for (const Batch& batch : batches.batches) {
    SurroundingsOf(batch, batches.view);
    for (const Clipping* clip = batch.run->clip; clip; clip = clip->outer)
      clip->rect ? void(clip->rect->Place()) : void(batches.list.Of(*clip->picture));
    if (batch.through) RehearsePainting(*batch.through);
  }
}

// ---- how a picture is read

// Whether each pixel of the texture falls on one of the target, so that filtering would change nothing.
static bool IsPixelForPixel(std::span<const Quad> quads, Vec2 textureSize, const Affine& view, Vec2 size) {
  const auto shiftOf = [&](const Vertex& corner) {
    return ((view * Vec3(corner.position)).Flat() + Vec2{1, 1}) * size * 0.5f - corner.uv * textureSize;
  };
  const auto isInside = [](Vec2 uv) { return uv.x >= 0 && uv.y >= 0 && uv.x <= 1 && uv.y <= 1; };  // doesn't repeat it
  return std::ranges::all_of(quads, [&](const Quad& quad) {
    if (quad[0].position == quad[2].position) return true;  // nothing is seen of it
    const Vec2 whole{std::round(shiftOf(quad[0]).x), std::round(shiftOf(quad[0]).y)};
    return std::ranges::all_of(
        quad, [&](const Vertex& corner) { return isInside(corner.uv) && (shiftOf(corner) - whole).Length() < 0.01f; });
  });
}

// Whether they cover so little of the view that four samples a pixel cost next to nothing: icons, no panels or figures.
static bool AreSmall(std::span<const Quad> quads, const Affine& view) {
  constexpr float most = 0.02f * 4;  // the view is two wide and two high
  float area = 0;
  for (const Quad& quad : quads) {
    const Vec3 corner = view * Vec3(quad[0].position);
    const Vec2 one = (view * Vec3(quad[1].position) - corner).Flat(),
               other = (view * Vec3(quad[3].position) - corner).Flat();
    area += std::abs(one.x * other.y - one.y * other.x);
  }
  return area < most;
}

// Whether some are so small that filtering would skip pixels of the texture, which looks jagged.
static bool IsShrunk(std::span<const Quad> quads, Vec2 textureSize, const Affine& view, Vec2 size) {
  constexpr float most = 2.5f;  // most pictures have two pixels for a canvas unit
  const auto isShort = [&](const Vertex& from, const Vertex& to) {
    const Vec2 seen = (view * Vec3(to.position) - view * Vec3(from.position)).Flat() * size * 0.5f;
    return seen.Length() * most < ((to.uv - from.uv) * textureSize).Length();
  };
  return std::ranges::any_of(quads,
                             [&](const Quad& quad) { return isShort(quad[0], quad[1]) && isShort(quad[0], quad[3]); });
}

static uint32_t SamplerFor(int filter) {
  uint32_t sampler = 0;
  glGenSamplers(1, &sampler);
  for (const int which : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glSamplerParameteri(sampler, which, filter);
  for (const int wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glSamplerParameteri(sampler, wrap, GL_CLAMP_TO_EDGE);
  return sampler;
}

// ---- painting

namespace {

class Painter {
 public:
  Painter(const BatchList& batches, RenderTexture* target, Vec2 size)
      : list_(batches.list), view_(batches.view), size_(size), stencil_(list_, view_, target, size) {}

  void Paint(const Batch& batch);

 private:
  std::span<const Quad> QuadsOf(const Batch& batch) const;
  const Material& UsualFor(const Batch& batch) const;
  const Material& Use(const Batch& batch);
  uint32_t SamplerOf(const Batch& batch, const Texture* texture) const;
  void PaintPictures(const Batch& batch, Texture* texture) const;
  void PaintOpaque(const Batch& batch, const Occluder& one, Texture* texture) const;
  void PaintThrough(const Batch& batch);

  const DrawList& list_;
  const Affine& view_;
  const Vec2 size_;
  Stencil stencil_;
  std::pair<const Material*, const RectMask*> used_;  // the shader is ready for these
};

const Material& Standard() {
  static const Material standard;
  return standard;
}

// The whole pixels inside a place in the view.
Rect WholePixels(Rect place, Vec2 size) {
  const Vec2 low = (place.Min() + Vec2{1, 1}) * size * 0.5f, high = (place.Max() + Vec2{1, 1}) * size * 0.5f;
  const Vec2 from{std::ceil(low.x), std::ceil(low.y)}, to{std::floor(high.x), std::floor(high.y)};
  return {from.x / size.x * 2 - 1, from.y / size.y * 2 - 1, (to.x - from.x) / size.x * 2, (to.y - from.y) / size.y * 2};
}

void Painter::Paint(const Batch& batch) {
  const auto around = [&](const std::function<void()>& paint) {
    PaintAround(WholePixels(batch.plateAbove, size_), batch.bounds, view_, stencil_, paint);
  };
  if (stencil_.Confine(*batch.run)) used_ = {};
  if (batch.through) {
    around([&] { PaintThrough(batch); });
    used_ = {};
    return;
  }
  const Material& material = Use(batch);
  const auto own = material.Get<Asset<Texture>>("_MainTex");
  Texture* const texture = (own ? own : batch.run->texture).Get();
  if (texture && material.GetShader().UsesMipmaps()) texture->NeedMipmaps();
  glBindSampler(0, SamplerOf(batch, texture));
  around([&] { PaintPictures(batch, texture); });
  glBindSampler(0, 0);
}

// 0: the texture's own.
uint32_t Painter::SamplerOf(const Batch& batch, const Texture* texture) const {
  static const uint32_t unfiltered = SamplerFor(GL_NEAREST), withoutMipmaps = SamplerFor(GL_LINEAR);
  const Material* const material = batch.run->Material();
  if (material && material->GetShader().UsesHaze())
    return withoutMipmaps;  // only the haze needs them, and they are slow
  return texture && !material && IsPixelForPixel(QuadsOf(batch), texture->Size(), view_, size_) ? unfiltered : 0;
}

std::span<const Quad> Painter::QuadsOf(const Batch& batch) const {
  return {&list_.FirstQuadOf(*batch.run), size_t(batch.end - batch.first)};
}

const Material& Painter::UsualFor(const Batch& batch) const {
  static const Material plain("plain"), shrunk("shrunk");
  const Texture* const texture = batch.run->texture.Get();
  if (!texture) return plain;
  const std::span<const Quad> quads = QuadsOf(batch);
  return AreSmall(quads, view_) && IsShrunk(quads, texture->Size(), view_, size_) ? shrunk : Standard();
}

const Material& Painter::Use(const Batch& batch) {
  const Material& material = batch.run->Material() ? *batch.run->Material() : UsualFor(batch);
  const std::pair wanted(&material, SoftMaskOf(*batch.run));
  if (std::exchange(used_, wanted) != wanted || UsesPlace(*batch.run))
    material.GetShader().Use(material, SurroundingsOf(batch, view_));
  return material;
}

// Opaque quads needn't be blended with what lies below.
void Painter::PaintPictures(const Batch& batch, Texture* texture) const {
  if (batch.isCover) glDisable(GL_BLEND);
  int next = batch.first;
  for (const Occluder& one : batch.occluders) {
    if (AreaOf(one.plate) == 0) continue;
    if (next < one.quad) PaintQuads(texture, next, one.quad);
    PaintOpaque(batch, one, texture);
    next = one.quad + 1;
  }
  if (next < batch.end) PaintQuads(texture, next, batch.end);
  glEnable(GL_BLEND);
}

// Many are the stretched middle of a frame: one colour, for which the texture needn't be read.
void Painter::PaintOpaque(const Batch& batch, const Occluder& one, Texture* texture) const {
  glDisable(GL_BLEND);
  if (one.colour) {
    Material plain("plain");
    plain.Set("_Color", UnpackColour(*one.colour));
    plain.GetShader().Use(plain, SurroundingsOf(batch, view_));
  }
  PaintQuads(one.colour ? nullptr : texture, one.quad, one.quad + 1);
  if (one.colour) used_.first->GetShader().Use(*used_.first, SurroundingsOf(batch, view_));
  glEnable(GL_BLEND);
}

void Painter::PaintThrough(const Batch& batch) {
  Material tinted;
  tinted.Set("_Color", UnpackColour(list_.FirstQuadOf(*batch.run)[0].colour));
  stencil_.Within(PlaceOf(*batch.run->visual), [&] {
    tinted.GetShader().Use(tinted, {.view = batch.through->view, .shift = batch.shift});
    for (const Batch& part : batch.through->batches) PaintQuads(part.run->texture.Get(), part.first, part.end);
  });
}

}  // namespace

void Paint(std::span<const BatchList> levels, RenderTexture* target, Vec2 size) {
  const auto occlusion = HideCovered(levels, target, size);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  for (const BatchList& level : levels) {
    level.list.Buffer().Bind();
    Painter painter(level, target, size);
    for (const Batch& batch : level.batches) painter.Paint(batch);
  }
}

// A haze has no detail, and each of its pixels costs a dozen samples: so it is small.
void PaintHazes(const BatchList& batches) {
  constexpr int smaller = 4;
  for (const Batch& batch : batches.batches) {
    const Asset<Material>& material = batch.run->visual->GetMaterial();
    Texture* const picture = batch.run->texture.Get();
    if (!batch.run->Material() || !material->GetShader().UsesHaze() || !picture) continue;
    const auto haze = std::make_shared<RenderTexture>(picture->Width() / smaller, picture->Height() / smaller);
    Material blur("haze");
    blur.Set("_Reach", std::max(material->Get<float>("_GlowWidth") * float(picture->Width()), 1.f));
    picture->NeedMipmaps();
    haze->DrawInto();
    glViewport(0, 0, haze->Width(), haze->Height());
    glDisable(GL_BLEND);
    batches.list.Buffer().Bind();
    blur.GetShader().Use(blur, {Affine{{2, 0}, {0, 2}, {0, 0, 1}, {-1, -1}}});
    PaintQuads(picture, DrawList::unitQuad, DrawList::unitQuad + 1);
    material->Set("_Haze", Asset<Texture>(haze));
  }
}

void PaintQuads(Texture* texture, int first, int end) {
  if (!World::Current().renderer->MayPaint(texture)) return;
  PackedTexture::NoteUse(texture);
  glBindTexture(GL_TEXTURE_2D, (texture ? *texture : Texture::White()).NameOnGpu());
  QuadBuffer::Paint(first, end);
}
