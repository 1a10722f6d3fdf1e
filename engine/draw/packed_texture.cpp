/*
 * Keeps pictures packed in memory and their pixels on the graphics card only while there is room
 * or they were used lately. IsUnpacked can unpack on another thread; Send takes that result or
 * unpacks at once, uploads the pixels and lists the texture as evictable, and KeepWithin evicts
 * the ones that went unused longest. The first unpacking also measures the outlines of the
 * sprites, which outlive eviction. With them, the functions for quads find opaque parts and single
 * colours and cut off transparent corners.
 */
#include "engine/draw/packed_texture.h"

#include <epoxy/gl.h>

#include "engine/draw/gpu.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprite_package.h"
#include "engine/time.h"
#include "engine/world.h"

// KeepWithin sets this, and uses are stamped with it, so all uses between two of its calls count
// as equally old.
static double clockAtLastFrame = 0;
// Grows in Send, holds back IsReady and starts again from 0 in KeepWithin.
static int64_t sentThisFrame = 0;  // bytes

// The textures that are on the card and can be unpacked again.
static std::vector<PackedTexture*>& Evictable() {
  // Never destroyed, because static textures are destroyed after it would be.
  static auto& all = *new std::vector<PackedTexture*>;
  return all;
}

static std::vector<const Texture*> withNewOutlines;

PackedTexture::PackedTexture(const Picture& picture, SharedBytes file)
    : Texture(int(picture.width), int(picture.height)),
      file_(std::move(file)),
      packed_(picture.pixels.data),
      isWebp_(picture.isWebp) {
  SetRepeats(picture.repeats);
  for (const PictureSprite& sprite : picture.sprites)
    parts_.push_back({float(sprite.x), float(sprite.y), float(sprite.width), float(sprite.height)});
}

// The list holds plain pointers, so a texture must leave it before KeepWithin can meet it again.
PackedTexture::~PackedTexture() { std::erase(Evictable(), this); }

// ---- its room on the card

void PackedTexture::Send(bool) {
  if (isResident_) {  // its pixels were changed, so it can't be unpacked again
    std::erase(Evictable(), this);
    // The outlines described the old pixels. With both lists empty, none count as missing, so they
    // aren't measured again.
    parts_.clear();
    outlines_.clear();
    return Texture::Send(false);
  }
  // True until the first unpacking was sent; after an eviction the outlines are still there and
  // only the pixels are needed.
  const bool needsOutlines = outlines_.size() < parts_.size();
  // Waits if the thread is still at work. Taking the result also empties the future, so that
  // IsUnpacked can start anew after an eviction.
  Unpacked unpacked = unpacking_.valid() ? unpacking_.get() : Unpack(needsOutlines);
  if (needsOutlines) {
    outlines_ = std::move(unpacked.outlines);
    withNewOutlines.push_back(this);
  }
  sentThisFrame += ByteCount();
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, Width(), Height(), 0, GL_RGBA, GL_UNSIGNED_BYTE, unpacked.pixels.get());
  NoteFreedPixels(Width() * Height());
  isResident_ = true;
  lastUse_ = clockAtLastFrame;
  Evictable().push_back(this);
}

Picture PackedTexture::Packed() const {
  return {.width = uint32_t(Width()), .height = uint32_t(Height()), .pixels{packed_}, .isWebp = isWebp_};
}

Bitmap PackedTexture::Copy() const { return BitmapOf(Packed()); }

PackedTexture::Unpacked PackedTexture::Unpack(bool withOutlines) const {
  // The member hides the global function of the same name, hence the :: in the call below.
  Unpacked unpacked{std::make_unique_for_overwrite<uint32_t[]>(size_t(Width()) * size_t(Height())), {}};
  ::Unpack(Packed(), unpacked.pixels.get());
  if (withOutlines)
    for (const Rect part : parts_)
      unpacked.outlines.emplace_back(SpriteOutline::Picture{unpacked.pixels.get(), Width(), Height()}, part);
  return unpacked;
}

// The first call starts the thread; later ones only poll, because waiting for zero seconds doesn't
// block.
bool PackedTexture::IsUnpacked() {
  if (isResident_) return true;
  if (!unpacking_.valid())
    unpacking_ = std::async(std::launch::async,
                            [this, needsOutlines = outlines_.size() < parts_.size()] { return Unpack(needsOutlines); });
  return unpacking_.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

bool PackedTexture::IsReady() {
  constexpr int64_t mostAFrame = 16 << 20;  // uploading takes the main thread about a millisecond for each megabyte
  // The limit is checked before sending, so one texture may overshoot it: after 15 MiB, another of
  // 16 MiB still goes. Unpacking starts even if the limit is reached, as IsUnpacked is asked
  // first.
  return isResident_ || (IsUnpacked() && sentThisFrame < mostAFrame);
}

void PackedTexture::Prefetch(const Asset<Sprite>& picture) {
  auto* const packed = picture ? dynamic_cast<PackedTexture*>(picture->texture.Get()) : nullptr;
  // Called only to start the unpacking; the answer doesn't matter, and nothing is uploaded here.
  if (packed && World::Current().renderer->isLive) packed->IsReady();
}

std::vector<const Texture*> PackedTexture::TakeNew() { return std::exchange(withNewOutlines, {}); }

void PackedTexture::NoteUse(Texture* texture) {
  if (auto* const packed = dynamic_cast<PackedTexture*>(texture)) packed->lastUse_ = clockAtLastFrame;
}

void PackedTexture::KeepWithin(int64_t bytes) {
  constexpr double recent = 2;
  // Ages are measured from the previous call, whose clock the latest uses carry. So whatever was
  // used since then has age 0, however long the frame took.
  const double before = std::exchange(clockAtLastFrame, Time::UnscaledNow());
  sentThisFrame = 0;
  std::vector<PackedTexture*>& all = Evictable();
  // From here on, bytes is the room left, negative if there is too much: a limit of 100 with
  // textures of 60, 30 and 40 leaves -30, and evicting the one of 40 ends the loop at 10.
  for (const PackedTexture* one : all) bytes -= one->ByteCount();
  // The limit mustn't be negative: with an empty list, bytes is back at the limit, and min needs
  // at least one element.
  while (bytes < 0) {
    PackedTexture& oldest = *std::ranges::min(all, {}, &PackedTexture::lastUse_);
    // If even the oldest was used recently, all were, so the limit is exceeded rather than
    // evicting something that is probably still shown.
    if (before - oldest.lastUse_ <= recent) return;
    bytes += oldest.ByteCount();
    std::erase(all, &oldest);
    if (oldest.bitmap_.IsEmpty()) oldest.Evict();  // unless somebody works with its pixels
  }
}

void PackedTexture::Evict() {
  DropMipmaps();
  glBindTexture(GL_TEXTURE_2D, NameOnGpu());
  // Visits each level down to one pixel: 8 by 4 has the levels 0 to 3.
  for (int level = 0; std::max(Width(), Height()) >> level > 0; ++level) {
    const int side = level == 0 ? 1 : 0;  // one pixel is left, because the driver would otherwise keep the old storage
    glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, side, side, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
  }
  NoteFreedPixels(Width() * Height());
  // Otherwise the next Send would take this for a texture whose pixels were changed, and wouldn't
  // unpack it.
  isResident_ = false;
  Apply();
}

// ---- its sprites

const std::vector<SpriteOutline>& PackedTexture::Outlines() {
  if (waits && outlines_.size() < parts_.size()) NameOnGpu();
  return outlines_;
}

Rect PackedTexture::InPixels(Rect uv) const {
  const Vec2 from = uv.Min() * Size(), size = uv.Size() * Size();
  return {from.x, from.y, size.x, size.y};
}

static bool Holds(Rect outer, Rect inner) {
  // In pixels; absorbs rounding from the conversion of texture coordinates.
  constexpr float slack = 0.01f;
  const Vec2 below = inner.Min() - outer.Min(), above = outer.Max() - inner.Max();
  return std::min({below.x, below.y, above.x, above.y}) > -slack;
}

// Holding each other both ways means being the same rectangle, so a mere section of a sprite finds
// no outline. AddCut relies on that, as its quad must show the whole sprite.
const SpriteOutline* PackedTexture::OutlineOf(Rect uv) {
  const Rect shown = InPixels(uv);
  for (size_t i = 0; i < Outlines().size(); ++i)
    if (Holds(parts_[i], shown) && Holds(shown, parts_[i])) return &outlines_[i];
  return nullptr;
}

// Unlike OutlineOf, this accepts any section of a sprite.
std::span<const Rect> PackedTexture::OpaquePartsAround(Rect uv) {
  for (size_t i = 0; i < Outlines().size(); ++i)
    if (Holds(parts_[i], InPixels(uv))) return outlines_[i].OpaqueParts();
  return {};
}

bool PackedTexture::IsOpaque(Rect uv) {
  // A single part must hold it all; an area that two parts cover only together doesn't count.
  return std::ranges::any_of(OpaquePartsAround(uv), [&](Rect part) { return Holds(part, InPixels(uv)); });
}

std::optional<uint32_t> PackedTexture::ColourOf(Rect uv) {
  for (const SpriteOutline& outline : Outlines())
    if (outline.FlatColour() >= 0xff000000 && Holds(outline.FlatPart(), InPixels(uv))) return outline.FlatColour();
  return std::nullopt;
}

// ---- quads

// Returns the part of the texture that the quad shows, if the quad is a parallelogram of one colour and that part is
// upright.
static std::optional<Rect> PlainUv(const Quad& quad) {
  const Vec2 low = quad[0].uv, high = quad[2].uv;
  const Vec2 diagonal = quad[2].position - quad[0].position;
  // In a parallelogram the diagonal is the sum of the two sides, so this is zero: for a rectangle
  // of 3 by 2, (3, 2) - (0, 2) - (3, 0). A triangle fails the test of the corners' uv, as it
  // repeats a corner.
  const Vec2 skew = diagonal - (quad[1].position - quad[0].position) - (quad[3].position - quad[0].position);
  const bool isPlain = low.x < high.x && low.y < high.y && quad[1].uv == Vec2{low.x, high.y} &&
                       quad[3].uv == Vec2{high.x, low.y} && skew.Length() < diagonal.Length() * 1e-4f &&
                       std::ranges::count(quad, quad[0].colour, &Vertex::colour) == 4;
  if (!isPlain) return std::nullopt;
  return Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

bool IsOpaque(const Quad& quad, Texture* texture) {
  const std::optional<Rect> uv = PlainUv(quad);
  if (!uv || quad[0].colour >> 24 != 0xff) return false;
  auto* const packed = dynamic_cast<PackedTexture*>(texture);
  // Of other kinds of texture nothing is known here, so they count as not opaque.
  return !texture || (packed && packed->IsOpaque(*uv));
}

static Vertex Between(const Vertex& a, const Vertex& b, float share) {
  const auto mix = [share](Vec2 from, Vec2 to) {
    return Vec2{std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share)};
  };
  // The colour isn't mixed but taken from the first vertex.
  return {mix(a.position, b.position), mix(a.uv, b.uv), a.colour};
}

// Returns whether the quad is a slice of a sprite between two level lines, as CutToOutlines makes them.
static bool IsLevel(const Quad& quad) {
  const float low = quad[3].uv.x - quad[0].uv.x, high = quad[2].uv.x - quad[1].uv.x;
  // Checks that both level sides stretch the texture equally: widths of 0.5 and 1 in the texture
  // fit sides of 50 and 100, as 50 * 1 - 100 * 0.5 = 0. One side may shrink to a point.
  const Vec2 skew = (quad[3].position - quad[0].position) * high - (quad[2].position - quad[1].position) * low;
  return quad[0].uv.y == quad[3].uv.y && quad[1].uv.y == quad[2].uv.y && quad[0].uv.y < quad[1].uv.y &&
         skew.Length() <= (quad[2].position - quad[0].position).Length() * 1e-4f * std::max(low, high);
}

// Returns the part of such a slice that shows the rectangle between two corners of its texture.
static std::optional<Quad> Within(Vec2 low, Vec2 high, const Quad& quad) {
  // Returns the points on the left and right sides at this height of the texture. IsLevel has made
  // sure that the heights differ, so the division is defined.
  const auto rowAt = [&](float y) {
    const float share = (y - quad[0].uv.y) / (quad[1].uv.y - quad[0].uv.y);
    return std::pair(Between(quad[0], quad[1], share), Between(quad[3], quad[2], share));
  };
  const float bottom = std::max(low.y, quad[0].uv.y), top = std::min(high.y, quad[1].uv.y);
  if (bottom >= top) return std::nullopt;
  const auto below = rowAt(bottom), above = rowAt(top);
  // The sides may slant, so the inner one of their two ends counts: if the left side runs from 0.2
  // to 0.4, the part begins at 0.4.
  const float left = std::max({low.x, below.first.uv.x, above.first.uv.x});
  const float right = std::min({high.x, below.second.uv.x, above.second.uv.x});
  // Past this, both rows are wider than zero, which the division below needs.
  if (left >= right) return std::nullopt;
  const auto at = [](const auto& row, float x) {
    return Between(row.first, row.second, (x - row.first.uv.x) / (row.second.uv.x - row.first.uv.x));
  };
  return Quad{at(below, left), at(above, left), at(above, right), at(below, right)};
}

std::vector<Quad> OpaquePartsOf(const Quad& quad, Texture* texture) {
  if (std::ranges::any_of(quad, [](const Vertex& corner) { return corner.colour >> 24 != 0xff; })) return {};
  if (!texture) return {quad};
  auto* const packed = dynamic_cast<PackedTexture*>(texture);
  if (!packed || !IsLevel(quad)) return {};
  // The slice's widest extent, which must lie within one sprite for its opaque parts to be found.
  const float left = std::min(quad[0].uv.x, quad[1].uv.x), right = std::max(quad[2].uv.x, quad[3].uv.x);
  const Vec2 pixel{1 / packed->Size().x, 1 / packed->Size().y};
  std::vector<Quad> parts;
  for (const Rect part : packed->OpaquePartsAround({left, quad[0].uv.y, right - left, quad[1].uv.y - quad[0].uv.y}))
    if (const auto found = Within(part.Min() * pixel, part.Max() * pixel, quad)) parts.push_back(*found);
  return parts;
}

std::optional<uint32_t> OnlyColourOf(const Quad& opaque, Texture* texture) {
  auto* const packed = dynamic_cast<PackedTexture*>(texture);
  const std::optional<Rect> uv = PlainUv(opaque);
  return packed && uv ? packed->ColourOf(*uv) : std::nullopt;
}

// Cuts all quads or none: if one of them has no outline worth cutting, the result is empty and the
// mesh should be painted as it is.
std::optional<Mesh> CutToOutlines(const Mesh& mesh) {
  constexpr size_t mostQuads = 4;  // meshes with more quads consist of small pieces, which aren't worth cutting
  if (mesh.Parts().size() != 1 || mesh.Quads().size() > mostQuads) return std::nullopt;
  auto* const texture = dynamic_cast<PackedTexture*>(mesh.Parts()[0].texture.Get());
  if (!texture) return std::nullopt;
  Mesh cut;
  cut.Use(mesh.Parts()[0].texture);
  for (const Quad& quad : mesh.Quads()) {
    const std::optional<Rect> uv = PlainUv(quad);
    const SpriteOutline* const outline = uv ? texture->OutlineOf(*uv) : nullptr;
    if (!outline || !outline->IsWorthCutting()) return std::nullopt;
    outline->AddCut(cut, quad);
  }
  return cut;
}
