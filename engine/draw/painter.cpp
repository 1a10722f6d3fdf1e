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

// Returns whether each pixel of the texture falls exactly on one of the target, so that filtering would change nothing.
static bool IsPixelForPixel(std::span<const Quad> quads, Vec2 textureSize, const Affine& view, Vec2 size) {
  const auto shiftOf = [&](const Vertex& corner) {
    return ((view * Vec3(corner.position)).Flat() + Vec2{1, 1}) * size * 0.5f - corner.uv * textureSize;
  };
  // Whether the texture isn't repeated.
  const auto isInside = [](Vec2 uv) { return uv.x >= 0 && uv.y >= 0 && uv.x <= 1 && uv.y <= 1; };
  return std::ranges::all_of(quads, [&](const Quad& quad) {
    if (quad[0].position == quad[2].position) return true;  // the quad is empty
    const Vec2 whole{std::round(shiftOf(quad[0]).x), std::round(shiftOf(quad[0]).y)};
    return std::ranges::all_of(
        quad, [&](const Vertex& corner) { return isInside(corner.uv) && (shiftOf(corner) - whole).Length() < 0.01f; });
  });
}

enum class Samples { One, Any, Four };  // the number of samples of the texture for each pixel

// Returns how many samples a quad needs. Pictures that are shown much smaller than their texture look jagged with one
// sample, because filtering skips pixels. For large ones, more samples would cost too much; for the smallest, they cost
// less than another draw call.
static Samples SamplesFor(const Quad& quad, Vec2 textureSize, const Affine& view, Vec2 size) {
  // Pixels of the texture for one of the screen; most pictures have two for each canvas unit.
  constexpr float mostPixels = 2.5f;
  constexpr float mostForFour = 0.02f, mostForAny = 0.0025f;  // shares of the view's area
  const auto isShort = [&](const Vertex& from, const Vertex& to) {
    const Vec2 seen = view.Turn(Vec3(to.position - from.position)).Flat() * size * 0.5f;
    return seen.Length() * mostPixels < ((to.uv - from.uv) * textureSize).Length();
  };
  const float share = ShareOf(quad, view);
  if (share < mostForFour && isShort(quad[0], quad[1]) && isShort(quad[0], quad[3])) return Samples::Four;
  return share < mostForAny ? Samples::Any : Samples::One;
}

struct Sampled {
  Samples samples;
  int count;
};

// Returns how many of the first quads can be painted together, and with how many samples.
static Sampled FirstAlike(std::span<const Quad> quads, Vec2 textureSize, const Affine& view, Vec2 size) {
  Sampled alike{Samples::Any, 0};
  for (const Quad& quad : quads) {
    const Samples wanted = SamplesFor(quad, textureSize, view, size);
    if (wanted != Samples::Any && alike.samples != Samples::Any && wanted != alike.samples) break;
    if (wanted != Samples::Any) alike.samples = wanted;
    ++alike.count;
  }
  return alike;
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
  void Use(const Batch& batch, const Material& material);
  uint32_t SamplerOf(const Batch& batch, const Texture* texture) const;
  void PaintPictures(const Batch& batch, Texture* texture);
  void PaintSome(const Batch& batch, Texture* texture, int first, int end);
  void PaintSampled(const Batch& batch, int first, int end, const Affine& view,
                    const std::function<void(const Material& material)>& use) const;
  void PaintOpaque(const Batch& batch, const Occluder& one, Texture* texture);
  void PaintThrough(const Batch& batch);

  const DrawList& list_;
  const Affine& view_;
  const Vec2 size_;
  Stencil stencil_;
  std::pair<const Material*, const RectMask*> used_;  // the material and mask for which the shader is set up
};

// Shrinks an area of the view to whole pixels.
Rect WholePixels(Rect area, Vec2 size) {
  const Vec2 low = (area.Min() + Vec2{1, 1}) * size * 0.5f, high = (area.Max() + Vec2{1, 1}) * size * 0.5f;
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
  const Material* const material = batch.run->Material();
  const auto own = material ? material->Get<Asset<Texture>>("_MainTex") : nullptr;
  Texture* const texture = (own ? own : batch.run->texture).Get();
  if (texture && material && material->GetShader().UsesMipmaps()) texture->NeedMipmaps();
  glBindSampler(0, SamplerOf(batch, texture));
  around([&] { PaintPictures(batch, texture); });
  glBindSampler(0, 0);
}

// Returns the OpenGL sampler for the batch; 0 stands for the texture's own settings.
uint32_t Painter::SamplerOf(const Batch& batch, const Texture* texture) const {
  static const uint32_t unfiltered = SamplerFor(GL_NEAREST), withoutMipmaps = SamplerFor(GL_LINEAR);
  const Material* const material = batch.run->Material();
  if (material && material->GetShader().UsesHaze())
    return withoutMipmaps;  // only the haze needs mipmaps, and they are slow
  return texture && !material && IsPixelForPixel(QuadsOf(batch), texture->Size(), view_, size_) ? unfiltered : 0;
}

std::span<const Quad> Painter::QuadsOf(const Batch& batch) const {
  return {&list_.FirstQuadOf(*batch.run), size_t(batch.end - batch.first)};
}

void Painter::Use(const Batch& batch, const Material& material) {
  const std::pair wanted(&material, SoftMaskOf(*batch.run));
  if (std::exchange(used_, wanted) != wanted || UsesPlace(*batch.run))
    material.GetShader().Use(material, SurroundingsOf(batch, view_));
}

void Painter::PaintPictures(const Batch& batch, Texture* texture) {
  if (batch.isCover) glDisable(GL_BLEND);
  int next = batch.first;
  for (const Occluder& one : batch.occluders) {
    if (AreaOf(one.plate) == 0) continue;
    PaintSome(batch, texture, next, one.quad);
    PaintOpaque(batch, one, texture);
    next = one.quad + 1;
  }
  PaintSome(batch, texture, next, batch.end);
  glEnable(GL_BLEND);
}

void Painter::PaintSome(const Batch& batch, Texture* texture, int first, int end) {
  const Material* const own = batch.run->Material();
  if (!own) return PaintSampled(batch, first, end, view_, [&](const Material& one) { Use(batch, one); });
  Use(batch, *own);
  PaintQuads(texture, first, end);
}

// Paints the quads in groups that need the same number of samples. Calls `use` with the material of each group first.
void Painter::PaintSampled(const Batch& batch, int first, int end, const Affine& view,
                           const std::function<void(const Material& material)>& use) const {
  static const Material plain("plain"), standard, shrunk("shrunk");
  Texture* const texture = batch.run->texture.Get();
  while (first < end) {
    const std::span<const Quad> quads = QuadsOf(batch).subspan(size_t(first - batch.first), size_t(end - first));
    const auto [samples, count] = texture ? FirstAlike(quads, texture->Size(), view, size_) : Sampled{{}, end - first};
    use(!texture ? plain : samples == Samples::Four ? shrunk : standard);
    PaintQuads(texture, first, first + count);
    first += count;
  }
}

// Paints the opaque part of an occluder without blending. Many are the stretched middle of a frame, which has one
// colour, so that the texture needn't be read.
void Painter::PaintOpaque(const Batch& batch, const Occluder& one, Texture* texture) {
  glDisable(GL_BLEND);
  if (one.colour) {
    Material plain("plain");
    plain.Set("_Color", UnpackColour(*one.colour));
    Use(batch, plain);
    PaintQuads(nullptr, one.quad, one.quad + 1);
    used_ = {};
  } else
    PaintSome(batch, texture, one.quad, one.quad + 1);
  glEnable(GL_BLEND);
}

void Painter::PaintThrough(const Batch& batch) {
  const Surroundings around{.view = batch.through->view, .shift = batch.shift};
  const Colour tint = UnpackColour(list_.FirstQuadOf(*batch.run)[0].colour);
  const auto use = [&](Material tinted) {
    tinted.Set("_Color", tint);
    tinted.GetShader().Use(tinted, around);
  };
  stencil_.Within(PlaceOf(*batch.run->visual), [&] {
    for (const Batch& part : batch.through->batches) PaintSampled(part, part.first, part.end, around.view, use);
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

// Hazes are painted into small textures, because they have no detail, and each of their pixels needs a dozen samples.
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
