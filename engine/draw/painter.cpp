#include "engine/draw/painter.h"

#include <epoxy/gl.h>

#include <numeric>
#include <ranges>

#include "engine/draw/camera.h"
#include "engine/draw/mask.h"
#include "engine/draw/material.h"
#include "engine/draw/occlusion.h"
#include "engine/draw/packed_texture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/shader.h"
#include "engine/draw/stencil.h"
#include "engine/world.h"

using Run = DrawList::Run;

static constexpr Rect everywhere{-1, -1, 2, 2};  // in a view

static bool UsesPlace(const Run& run) { return run.Material() && run.Material()->GetShader().UsesPlace(); }

static bool IsAlike(const Run& a, const Run& b) {
  return a.texture == b.texture && a.Material() == b.Material() && a.clip == b.clip && a.maskMode == b.maskMode &&
         !UsesPlace(a);
}

static const RectMask* SoftMaskOf(const Run& run) {
  for (const Clipping* clip = run.clip; clip; clip = clip->outer)
    if (clip->rect && clip->rect->softness != Vec2{}) return clip->rect;
  return nullptr;
}

// From the square between (0, 0) and (1, 1) to its rectangle in the world.
static Affine PlaceOf(const Visual& visual) {
  return visual.object.ToWorld() * Affine::Onto(visual.object.LocalRect());
}

static Surroundings SurroundingsOf(const Painter::Batch& batch, const Affine& view) {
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

// ---- what hides everything below it

// Whether the square between (0, 0) and (1, 1), so placed, lies over all pixels of the view.
static bool Fills(const Affine& place, const Affine& view) {
  constexpr float edge = 1 - 1e-4f;           // pixels count by their middles
  constexpr Rect square{1e-9f, 1e-9f, 1, 1};  // without the origin, to which a place without extent maps everything
  const Affine fromView = (view * place).Inverse();
  for (const Vec2 corner : {Vec2{-edge, -edge}, {-edge, edge}, {edge, edge}, {edge, -edge}})
    if (!square.Contains((fromView * Vec3(corner)).Flat())) return false;
  return true;
}

static Affine PlaceOf(const Quad& quad) {
  const Vec2 origin = quad[0].position;
  return {Vec3(quad[3].position - origin), Vec3(quad[1].position - origin), {0, 0, 1}, Vec3(origin)};
}

static bool IsOnCard(Texture* texture) {
  auto* const packed = dynamic_cast<PackedTexture*>(texture);
  return !packed || packed->IsResident();
}

static bool IsCover(const DrawList& list, const Run& run, const Affine& view) {
  if (run.count != 1 || !run.isShown || run.Material() || run.maskMode != MaskMode::None || SoftMaskOf(run))
    return false;
  for (const Clipping* clip = run.clip; clip; clip = clip->outer)
    if (!clip->rect || !Fills(clip->rect->Place(), view)) return false;
  const Quad& quad = list.FirstQuadOf(run);
  return Fills(PlaceOf(quad), view) && IsOpaque(quad, run.texture.Get());
}

// Whether each pixel of the texture falls on one of the target, so that filtering would change nothing.
static bool IsPixelForPixel(const Quad& quad, Vec2 textureSize, const Affine& view, Vec2 size) {
  const auto shiftOf = [&](const Vertex& corner) {
    return ((view * Vec3(corner.position)).Flat() + Vec2{1, 1}) * size * 0.5f - corner.uv * textureSize;
  };
  const Vec2 whole{std::round(shiftOf(quad[0]).x), std::round(shiftOf(quad[0]).y)};
  return std::ranges::all_of(quad, [&](const Vertex& corner) { return (shiftOf(corner) - whole).Length() < 0.01f; });
}

static uint32_t UnfilteredSampler() {
  uint32_t sampler = 0;
  glGenSamplers(1, &sampler);
  for (const int filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
    glSamplerParameteri(sampler, filter, GL_NEAREST);
  for (const int wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glSamplerParameteri(sampler, wrap, GL_CLAMP_TO_EDGE);
  return sampler;
}

// ---- choosing what to paint

static Rect Common(Rect a, Rect b) {
  const Vec2 low{std::max(a.x, b.x), std::max(a.y, b.y)};
  return {low.x, low.y, std::max(0.f, std::min(a.Max().x, b.Max().x) - low.x),
          std::max(0.f, std::min(a.Max().y, b.Max().y) - low.y)};
}

static Rect Around(Rect a, Rect b) {
  const Vec2 low{std::min(a.x, b.x), std::min(a.y, b.y)};
  return {low.x, low.y, std::max(a.Max().x, b.Max().x) - low.x, std::max(a.Max().y, b.Max().y) - low.y};
}

static Rect BoundsOf(const Run& run, const Affine& view) {
  const Affine place = view * Affine::Onto({run.low.x, run.low.y, run.high.x - run.low.x, run.high.y - run.low.y});
  const Vec2 from = place.origin.Flat(), x = place.xAxis.Flat(), y = place.yAxis.Flat();
  const Vec2 low = from + Vec2{std::min(x.x, 0.f) + std::min(y.x, 0.f), std::min(x.y, 0.f) + std::min(y.y, 0.f)};
  return Common(everywhere, {low.x, low.y, std::abs(x.x) + std::abs(y.x), std::abs(x.y) + std::abs(y.y)});
}

// A camera fills its texture with its background. What is painted over that stays opaque.
static bool IsFilmedOnOpaque(const Texture* texture) {
  const auto films = [&](const Camera* camera) {
    return camera->Target().Get() == texture && camera->Background().a == 1;
  };
  return texture && std::ranges::any_of(World::Current().renderer->cameras, films);
}

Painter::Painter(const DrawList& list, std::span<const Run> runs, const Affine& view, bool hasOthersBelow)
    : list_(list), view_(view), layers_{{hasOthersBelow ? everywhere : Rect()}} {
  constexpr int shortGap = 64;  // unseen quads are cheaper than another call
  const Affine seen = view.Inverse();
  const Vec2 reach{std::abs(seen.xAxis.x) + std::abs(seen.yAxis.x), std::abs(seen.xAxis.y) + std::abs(seen.yAxis.y)};
  const Vec2 low = seen.origin.Flat() - reach, high = seen.origin.Flat() + reach;
  bool goesOn = false;  // the last batch can take more quads
  int shift = 0;
  for (const Run& run : runs) {
    if (run.high.x <= low.x || run.high.y <= low.y || run.low.x >= high.x || run.low.y >= high.y) continue;
    const int end = run.first + run.count;
    const Rect bounds = BoundsOf(run, view);
    if (!run.isShown) {
      goesOn = false;
    } else if (AreaOf(bounds) > 0.99f * AreaOf(everywhere) && IsCover(list, run, view)) {
      batches_.clear();
      layers_ = {{everywhere}};
      batches_.push_back({&run, run.first, end, bounds, true, nullptr, shift});
      goesOn = false;
    } else if (goesOn && IsAlike(*batches_.back().run, run) && run.first <= batches_.back().end + shortGap) {
      batches_.back().end = end;
      batches_.back().bounds = Around(batches_.back().bounds, bounds);
      NoteOccluders(run, bounds);
    } else if (auto through = Through(run)) {
      const int first = through->batches_.front().first, count = through->batches_.back().end - first;
      batches_.push_back({&run, run.first, end, bounds, false, std::move(through), run.first + shift - first});
      shift += count;
      layers_.push_back({bounds});
      goesOn = false;
    } else {
      batches_.push_back({&run, run.first, end, bounds, false, nullptr, shift});
      goesOn = true;
      NoteOccluders(run, bounds);
    }
  }
}

// Nothing if it is turned or mirrored.
static Rect Upright(const Affine& place) {
  const Vec2 from = place.origin.Flat(), size{place.xAxis.x, place.yAxis.y};
  const bool isUpright = place.xAxis.y == 0 && place.yAxis.x == 0 && size.x > 0 && size.y > 0;
  return isUpright ? Rect{from.x, from.y, size.x, size.y} : Rect{};
}

// What all masks let through; nothing if one of them is no upright rectangle with hard edges.
static Rect Uncut(const Run& run, const Affine& view) {
  Rect seen = everywhere;
  for (const Clipping* clip = run.clip; clip; clip = clip->outer)
    seen = Common(seen, clip->rect && clip->rect->softness == Vec2{} ? Upright(view * clip->rect->Place()) : Rect{});
  return seen;
}

static float AreaOf(const Quad& quad, const Affine& view) {
  const Vec2 a = (view.Turn(Vec3(quad[2].position - quad[0].position))).Flat();
  const Vec2 b = (view.Turn(Vec3(quad[1].position - quad[3].position))).Flat();
  return std::abs(a.x * b.y - a.y * b.x) / 2;
}

// How often its pixels have been shaded until now, roughly.
float Painter::LayersBelow(Rect bounds) const {
  float shaded = 0;
  for (const Layer& one : layers_ | std::views::reverse) {
    shaded += one.price * AreaOf(Common(one.place, bounds));
    if (one.isOpaque && Common(one.place, bounds) == bounds) break;
  }
  return shaded / AreaOf(bounds);
}

// The last batch has taken the run. Pixels that its opaque parts will hide needn't be shaded before.
void Painter::NoteOccluders(const Run& run, Rect bounds) {
  constexpr float small = 4 * 0.001f, least = 4 * 0.01f, large = 4 * 0.08f;  // of the view's area
  constexpr float flat = 0.2f;  // the price of a colour, against that of a picture
  if (AreaOf(bounds) < least) return;
  const float below = LayersBelow(bounds);
  layers_.push_back({bounds});
  const Rect uncut = Uncut(run, view_);
  Texture* const texture = run.texture.Get();
  if (run.Material() || run.maskMode != MaskMode::None || AreaOf(uncut) == 0 || !IsOnCard(texture)) return;
  const bool isFilm = IsFilmedOnOpaque(texture);
  const auto quads = list_.QuadsOf(run);
  for (size_t i = 0; i < quads.size(); ++i) {
    if (AreaOf(quads[i], view_) < small) continue;
    const bool isOpaqueFilm = isFilm && quads[i][0].colour >> 24 == 0xff;
    Occluder one{run.first + int(i), isOpaqueFilm ? std::vector{quads[i]} : OpaquePartsOf(quads[i], texture)};
    if (one.parts.empty()) continue;
    const Rect place = Common(Upright(view_ * PlaceOf(quads[i])), uncut);
    if (AreaOf(place) > large && (isOpaqueFilm || IsOpaque(quads[i], texture))) {
      one.place = place;
      one.colour = OnlyColourOf(quads[i], texture);
      layers_.back() = {place, true, one.colour ? flat : 1};
    }
    one.layersBelow = below;
    batches_.back().occluders.push_back(std::move(one));
  }
}

std::unique_ptr<Painter> Painter::Through(const Run& run) const {
  const auto* const cameraView = dynamic_cast<const CameraView*>(run.visual);
  const Camera* const camera = cameraView ? cameraView->ShownCamera() : nullptr;
  if (!camera || run.Material() || SoftMaskOf(run) || list_.FirstQuadOf(run)[0].colour >> 24 != 0xff) return nullptr;
  const Affine place = view_ * PlaceOf(*run.visual);
  if (place.xAxis.y != 0 || place.yAxis.x != 0) return nullptr;  // the scissors couldn't confine it
  auto painter = std::make_unique<Painter>(list_, list_.OfWorld(), camera->View(), true);
  const auto isPlain = [](const Batch& batch) {
    const Run& run = *batch.run;
    return !run.Material() && !run.clip && run.maskMode == MaskMode::None && !batch.through;
  };
  if (painter->batches_.empty() || !std::ranges::all_of(painter->batches_, isPlain)) return nullptr;
  painter->view_ = place * Affine::Onto({0.5f, 0.5f, 0.5f, 0.5f}) * camera->View();
  return painter;
}

void Painter::Rehearse() const {
  for (const Batch& batch : batches_) {
    SurroundingsOf(batch, view_);
    for (const Clipping* clip = batch.run->clip; clip; clip = clip->outer)
      clip->rect ? void(clip->rect->Place()) : void(list_.Of(*clip->picture));
    if (batch.through) batch.through->Rehearse();
  }
}

// ---- leaving out what will be hidden

Rect Painter::HiddenFrom(size_t batch) const {
  Rect largest;
  for (; batch < batches_.size(); ++batch)
    for (const Occluder& one : batches_[batch].occluders)
      if (AreaOf(one.place) > AreaOf(largest)) largest = one.place;
  return largest;
}

// The whole pixels inside a place in the view.
static Rect WholePixels(Rect place, Vec2 size) {
  const Vec2 low = (place.Min() + Vec2{1, 1}) * size * 0.5f, high = (place.Max() + Vec2{1, 1}) * size * 0.5f;
  const Vec2 from{std::ceil(low.x), std::ceil(low.y)}, to{std::floor(high.x), std::floor(high.y)};
  return {from.x / size.x * 2 - 1, from.y / size.y * 2 - 1, (to.x - from.x) / size.x * 2, (to.y - from.y) / size.y * 2};
}

// Another call for each side costs as much as some pixels.
static void PaintAround(Rect hidden, Rect bounds, const Affine& view, Stencil& stencil,
                        const std::function<void()>& paint) {
  constexpr float least = 4 * 0.04f;
  if (AreaOf(Common(hidden, bounds)) < std::min(least, AreaOf(bounds))) return paint();
  const Vec2 low = hidden.Min(), high = hidden.Max();
  const Rect sides[] = {{-1, -1, 2, low.y + 1},
                        {-1, high.y, 2, 1 - high.y},
                        {-1, low.y, low.x + 1, hidden.height},
                        {high.x, low.y, 1 - high.x, hidden.height}};
  const Affine fromView = view.Inverse();
  bool isSeen = false;
  for (const Rect& side : sides) {
    if (AreaOf(Common(side, bounds)) <= 0) continue;
    isSeen = true;
    stencil.Within(fromView * Affine::Onto(side), paint);
  }
  if (!isSeen) stencil.Within(fromView * Affine::Onto({}), paint);  // its textures stay on the card
}

// ---- painting

// Everything is painted around the largest rectangle, so it isn't among them, nor is what lies under such a one.
std::vector<Painter::Hider> Painter::Hiders() const {
  constexpr float least = 0.5f;  // layers below
  std::vector<Hider> hiders;
  const Rect largest = HiddenFrom();
  for (size_t i = 0; i < batches_.size(); ++i) {
    const Batch& batch = batches_[i];
    if (Common(HiddenFrom(i + 1), batch.bounds) == batch.bounds) continue;
    for (const Occluder& one : batch.occluders)
      if (one.layersBelow > least && (AreaOf(one.place) == 0 || one.place != largest))
        hiders.push_back({batch, one, view_});
    if (!batch.through) continue;
    for (const Batch& part : batch.through->batches_)
      for (const Occluder& one : part.occluders) hiders.push_back({batch, one, batch.through->view_});
  }
  return hiders;
}

// How much less is shaded, for the price of the depths; in areas of the view.
static float SavedBy(const std::vector<Painter::Hider>& hiders) {
  constexpr float shaded = 0.6f, price = 0.2f;  // many layers are partly clear
  float saved = 0;
  for (const auto& [batch, occluder, view] : hiders) {
    float area = 0;
    for (const Quad& part : occluder.parts) area += AreaOf(part, view);
    saved += std::min(area, AreaOf(batch.bounds)) / AreaOf(everywhere) * (occluder.layersBelow * shaded - price);
  }
  return saved;
}

static bool ShareScissors(const Painter::Batch& a, const Painter::Batch& b) {
  return &a == &b || (!a.through && !b.through && a.run->clip == b.run->clip);
}

static void Hide(const std::vector<Painter::Hider>& hiders, Occlusion& occlusion, Stencil stencil, int shift) {
  for (size_t i = 0; i < hiders.size(); ++i) {
    const auto& [batch, occluder, view] = hiders[i];
    for (const Quad& part : occluder.parts) occlusion.Add(part, view, occluder.quad + batch.shift + shift);
    if (i + 1 < hiders.size() && ShareScissors(batch, hiders[i + 1].batch)) continue;
    stencil.Confine(*batch.run);
    const auto paint = [&] { occlusion.Paint(); };
    batch.through ? stencil.Within(PlaceOf(*batch.run->visual), paint) : paint();
  }
}

void Painter::Paint(RenderTexture* target, Vec2 size, const Painter* above) const {
  static const Material standard, plain("plain");
  constexpr float worthIt = 0.15f;
  constexpr int inFront = 1 << 20;
  const std::vector<Hider> hiders = Hiders(), hidersAbove = above ? above->Hiders() : std::vector<Hider>();
  std::optional<Occlusion> occlusion;
  if (SavedBy(hiders) + SavedBy(hidersAbove) > worthIt) {
    occlusion.emplace(target);
    Hide(hiders, *occlusion, {list_, view_, target, size}, 0);
    if (above) Hide(hidersAbove, *occlusion, {list_, above->view_, target, size}, inFront);
  }
  const Rect hiddenByAbove = above ? above->HiddenFrom() : Rect();
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  list_.Buffer().Bind();
  Stencil stencil(list_, view_, target, size);
  std::pair<const Material*, const RectMask*> used;
  for (size_t i = 0; i < batches_.size(); ++i) {
    const Batch& batch = batches_[i];
    const Rect later = HiddenFrom(i + 1);
    const Rect hidden = WholePixels(AreaOf(later) > AreaOf(hiddenByAbove) ? later : hiddenByAbove, size);
    const auto paint = [&](const auto& act) { PaintAround(hidden, batch.bounds, view_, stencil, act); };
    if (stencil.Confine(*batch.run)) used = {};
    if (batch.through) {
      const Colour tint = UnpackColour(list_.FirstQuadOf(*batch.run)[0].colour);
      const auto paintTinted = [&] { batch.through->PaintTinted(tint, batch.shift); };
      paint([&] { stencil.Within(PlaceOf(*batch.run->visual), paintTinted); });
      used = {};
      continue;
    }
    const Material& usual = batch.run->texture ? standard : plain;
    const Material& material = batch.run->Material() ? *batch.run->Material() : usual;
    const std::pair wanted(&material, SoftMaskOf(*batch.run));
    if (std::exchange(used, wanted) != wanted || UsesPlace(*batch.run))
      material.GetShader().Use(material, SurroundingsOf(batch, view_));
    const auto own = material.Get<Asset<Texture>>("_MainTex");
    Texture* const texture = (own ? own : batch.run->texture).Get();
    if (texture && material.GetShader().UsesMipmaps()) texture->NeedMipmaps();
    paint([&] { batch.isCover ? PaintCover(batch, texture, size) : PaintBatch(batch, texture); });
  }
}

// A haze has no detail, and each of its pixels costs a dozen samples: so it is small.
void Painter::PaintHazes() const {
  constexpr int smaller = 4;
  for (const Batch& batch : batches_) {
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
    list_.Buffer().Bind();
    blur.GetShader().Use(blur, {Affine{{2, 0}, {0, 2}, {0, 0, 1}, {-1, -1}}});
    PaintQuads(picture, DrawList::unitQuad, DrawList::unitQuad + 1);
    material->Set("_Haze", Asset<Texture>(haze));
  }
}

// Opaque quads needn't be blended with what lies below. Many are the stretched middle of a frame: one colour, for which
// the texture needn't be read.
void Painter::PaintBatch(const Batch& batch, Texture* texture) const {
  static const Material standard;
  int next = batch.first;
  for (const Occluder& one : batch.occluders) {
    if (AreaOf(one.place) == 0) continue;
    if (next < one.quad) PaintQuads(texture, next, one.quad);
    glDisable(GL_BLEND);
    one.colour ? PaintFlat(batch, one) : PaintQuads(texture, one.quad, one.quad + 1);
    glEnable(GL_BLEND);
    if (one.colour) standard.GetShader().Use(standard, SurroundingsOf(batch, view_));
    next = one.quad + 1;
  }
  if (next < batch.end) PaintQuads(texture, next, batch.end);
}

void Painter::PaintFlat(const Batch& batch, const Occluder& one) const {
  Material plain("plain");
  plain.Set("_Color", UnpackColour(*one.colour));
  plain.GetShader().Use(plain, SurroundingsOf(batch, view_));
  PaintQuads(nullptr, one.quad, one.quad + 1);
}

void Painter::PaintCover(const Batch& batch, Texture* texture, Vec2 size) const {
  static const uint32_t unfiltered = UnfilteredSampler();
  if (texture && IsPixelForPixel(list_.FirstQuadOf(*batch.run), texture->Size(), view_, size))
    glBindSampler(0, unfiltered);
  glDisable(GL_BLEND);
  PaintQuads(texture, batch.first, batch.end);
  glEnable(GL_BLEND);
  glBindSampler(0, 0);
}

void Painter::PaintTinted(Colour tint, int shift) const {
  Material tinted;
  tinted.Set("_Color", tint);
  tinted.GetShader().Use(tinted, {.view = view_, .shift = shift});
  for (const Batch& batch : batches_) PaintQuads(batch.run->texture.Get(), batch.first, batch.end);
}

void PaintQuads(Texture* texture, int first, int end) {
  if (!World::Current().renderer->MayPaint(texture)) return;
  PackedTexture::NoteUse(texture);
  glBindTexture(GL_TEXTURE_2D, (texture ? *texture : Texture::White()).NameOnGpu());
  QuadBuffer::Paint(first, end);
}
