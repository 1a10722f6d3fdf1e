#include "engine/draw/outline.h"

#include <numeric>

namespace {

using Levels = std::vector<SpriteOutline::Level>;

constexpr int smallestCut = 96 * 96;  // sprites with fewer pixels are painted without being cut

struct Span {  // a range of pixels in a row; empty if left >= right
  int left = INT32_MAX, right = 0;

  bool IsEmpty() const { return left >= right; }
};

struct Pixels {  // a rectangle of a picture
  const SpriteOutline::Picture& picture;
  int x, y, width, height;

  std::span<const uint32_t> Row(int row) const {
    return {picture.pixels + size_t(y + row) * size_t(picture.width) + x, size_t(width)};
  }
  Pixels Grown(int by) const {
    const int left = std::max(x - by, 0), bottom = std::max(y - by, 0);
    return {picture, left, bottom, std::min(x + width + by, picture.width) - left,
            std::min(y + height + by, picture.height) - bottom};
  }
};

bool AreOpaque(const Pixels& pixels) {
  for (int row = 0; row < pixels.height; ++row)
    if (std::ranges::any_of(pixels.Row(row), [](uint32_t pixel) { return pixel < 0xff000000; })) return false;
  return true;
}

// Returns how far a rectangle must stay from all sides so that it contains only wanted pixels, whose neighbours are
// wanted, too; at most half the extent.
int InsetOf(const Pixels& pixels, auto isWanted) {
  const int half = (std::min(pixels.width, pixels.height) + 1) / 2;
  int inset = 0;
  for (int row = 0; row < pixels.height && inset < half; ++row) {
    const int outwards = std::min(row, pixels.height - 1 - row);
    const auto all = pixels.Row(row);
    for (int x = inset; outwards >= inset && x < pixels.width - inset; ++x)
      if (!isWanted(all[x])) inset = std::min(outwards, std::min(x, pixels.width - 1 - x)) + 1;
  }
  return std::min(inset + 1, half);
}

// Returns the range that each row's pixels colour. Filtering extends it by one pixel on all sides.
std::vector<Span> SpansOf(const Pixels& pixels) {
  std::vector<Span> spans(size_t(pixels.height));
  for (int row = 0; row < pixels.height; ++row) {
    const auto all = pixels.Row(row);
    int left = 0, right = pixels.width;
    while (left < right && all[left] == 0) ++left;
    while (left < right && all[right - 1] == 0) --right;
    if (left == right) continue;
    for (int near = std::max(row - 1, 0); near < std::min(row + 2, pixels.height); ++near)
      spans[near] = {std::min(spans[near].left, std::max(left - 1, 0)),
                     std::max(spans[near].right, std::min(right + 1, pixels.width))};
  }
  return spans;
}

// Moves the sides of a trapezoid outwards until it contains all its rows. Neighbouring trapezoids can only grow by
// that.
void Enclose(std::span<const Span> spans, SpriteOutline::Level& low, SpriteOutline::Level& high) {
  float left = 0, right = 0;
  for (int row = int(low.y); row < int(high.y); ++row) {
    if (spans[row].IsEmpty()) continue;
    for (const int y : {row, row + 1}) {
      const float share = (float(y) - low.y) / (high.y - low.y);
      left = std::max(left, Mix(low.left, high.left, share) - float(spans[row].left));
      right = std::max(right, float(spans[row].right) - Mix(low.right, high.right, share));
    }
  }
  for (SpriteOutline::Level* level : {&low, &high}) level->left -= left, level->right += right;
}

// Returns trapezoids that share their corners, so that no gaps appear between them when they are turned. In pixels.
Levels Trapezoids(std::span<const Span> spans, int bottom, int top, int count, float width) {
  Levels levels;
  for (int i = 0; i <= count; ++i) {
    const int y = bottom + (top - bottom) * i / count;
    const Span span = spans[std::min(y, top - 1)];
    levels.push_back(span.IsEmpty() ? SpriteOutline::Level{float(y), width / 2, width / 2}
                                    : SpriteOutline::Level{float(y), float(span.left), float(span.right)});
  }
  for (int i = 0; i < count; ++i) Enclose(spans, levels[i], levels[i + 1]);

  // Beyond the sprite's sides are other sprites, so the sides are limited to it. If a side is limited at one end, the
  // other end must go all the way out, too.
  const Levels loose = levels;
  for (int i = 0; i <= count; ++i)
    for (int near = std::max(i - 1, 0); near <= std::min(i + 1, count); ++near) {
      if (loose[near].left < 0) levels[i].left = 0;
      if (loose[near].right > width) levels[i].right = width;
    }
  return levels;
}

// Extends the rectangle by the one just above, if a common rectangle leaves out little of both. Returns whether it did.
bool TakesIn(Rect& below, Rect above) {
  constexpr float least = 0.97f;
  const float left = std::max(below.x, above.x), right = std::min(below.Max().x, above.Max().x);
  const Rect both{left, below.y, std::max(right - left, 0.f), below.height + above.height};
  if (below.Max().y != above.y || AreaOf(both) < least * (AreaOf(below) + AreaOf(above))) return false;
  below = both;
  return true;
}

// Returns rectangles in which, and around which, all pixels are opaque.
std::vector<Rect> SolidParts(const Pixels& pixels) {
  constexpr int step = 8, narrowest = 16;
  std::vector<Rect> parts;
  for (int bottom = 1; bottom < pixels.height - 1; bottom += step) {
    const int top = std::min(bottom + step, pixels.height - 1);
    // For each column, the bits that all its pixels have in common.
    std::vector<uint32_t> column(size_t(pixels.width), 0xffffffff);
    for (int row = bottom - 1; row <= top; ++row)
      std::ranges::transform(column, pixels.Row(row), column.begin(), std::bit_and());
    for (int begin = 0, x = 0; x <= pixels.width; ++x) {
      if (x < pixels.width && column[x] >= 0xff000000) continue;
      const Rect part{float(begin + 1), float(bottom), float(x - begin - 2), float(top - bottom)};
      begin = x + 1;
      if (part.width >= narrowest && std::ranges::none_of(parts, [&](Rect& one) { return TakesIn(one, part); }))
        parts.push_back(part);
    }
  }
  return parts;
}

float CostOf(const Levels& levels) {  // estimates the cost of painting these trapezoids, in pixels
  constexpr float edge = 6;           // a software renderer shades whole blocks on both sides of each edge
  float cost = 0;
  for (size_t i = 1; i < levels.size(); ++i) {
    const SpriteOutline::Level &low = levels[i - 1], &high = levels[i];
    cost += (low.right - low.left + high.right - high.left) / 2 * (high.y - low.y + edge);
  }
  return cost;
}

// Returns the trapezoids that cost least, or none if cutting would save little.
Levels CheapestCut(const Pixels& pixels) {
  constexpr int thinnest = 8;
  const std::vector<Span> spans = SpansOf(pixels);
  int bottom = 0, top = pixels.height;
  while (bottom < top && spans[bottom].IsEmpty()) ++bottom;
  while (bottom < top && spans[top - 1].IsEmpty()) --top;

  Levels best;
  float least = 0.9f * float(pixels.width * pixels.height);
  for (const int count : {1, 2, 3, 4, 6, 8, 12, 16}) {
    if (top - bottom < count * thinnest) break;
    Levels levels = Trapezoids(spans, bottom, top, count, float(pixels.width));
    if (const float cost = CostOf(levels); cost < least) least = cost, best = std::move(levels);
  }
  return best;
}

}  // namespace

static Rect Inset(Rect part, float by) {
  return {part.x + by, part.y + by, std::max(part.width - 2 * by, 0.f), std::max(part.height - 2 * by, 0.f)};
}

SpriteOutline::SpriteOutline(const Picture& picture, Rect part) {
  const Pixels pixels = Pixels{picture, int(part.x), int(part.y), int(part.width), int(part.height)}.Grown(0);
  if (pixels.width > 0 && pixels.height > 0) {
    flatColour_ = pixels.Row(pixels.height / 2)[size_t(pixels.width / 2)];
    flat_ = Inset(part, float(InsetOf(pixels, [this](uint32_t pixel) { return pixel == flatColour_; })));
  }
  if (AreOpaque(pixels.Grown(1))) {
    opaque_ = {part};
    return;
  }
  opaque_ = {Inset(part, float(InsetOf(pixels, [](uint32_t pixel) { return pixel >= 0xff000000; })))};
  if (pixels.width * pixels.height < smallestCut) return;
  std::vector<Rect> solid = SolidParts(pixels);
  for (Rect& one : solid) one = {part.x + one.x, part.y + one.y, one.width, one.height};
  // Several parts must be this much larger than the best single rectangle, which also contains the middle of a frame.
  constexpr float muchMore = 1.1f;
  const float area =
      std::accumulate(solid.begin(), solid.end(), 0.f, [](float sum, Rect one) { return sum + AreaOf(one); });
  if (area > muchMore * AreaOf(opaque_[0])) opaque_ = std::move(solid);
  levels_ = CheapestCut(pixels);
  for (Level& level : levels_) level = {level.y / part.height, level.left / part.width, level.right / part.width};
}

void SpriteOutline::AddCut(Mesh& mesh, const Quad& whole) const {
  const auto at = [&](float x, float y) {
    const auto mix = [&](Vec2 Vertex::* member) {
      const Vec2 origin = whole[0].*member;
      return origin + (whole[3].*member - origin) * x + (whole[1].*member - origin) * y;
    };
    return Vertex{mix(&Vertex::position), mix(&Vertex::uv), whole[0].colour};
  };
  for (size_t i = 1; i < levels_.size(); ++i) {
    const Level &low = levels_[i - 1], &high = levels_[i];
    mesh.Add({at(low.left, low.y), at(high.left, high.y), at(high.right, high.y), at(low.right, low.y)});
  }
}
