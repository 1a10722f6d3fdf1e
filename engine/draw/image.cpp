/*
 * Turns a sprite, or a plain rectangle, into quads for the mesh. Setters request a new drawing
 * only when a value really changes; Draw then finds the area and either stretches the picture in
 * up to nine parts or fans it out around a point. Positions and texture coordinates are always cut
 * alike, so a partial fill reveals the picture without squeezing it.
 */
#include "engine/draw/image.h"

#include "engine/description.h"

static const KnownComponent<Image> knownImage;

static constexpr EnumName<Fill> fillNames[] = {
    {"whole", Fill::Whole}, {"right", Fill::Right},   {"left", Fill::Left},      {"up", Fill::Up},
    {"down", Fill::Down},   {"circle", Fill::Circle}, {"quarter", Fill::Quarter}};

std::span<const EnumName<Fill>> NamesOf(Fill) { return fillNames; }

template <class V>
void Image::Change(V& value, V to) {
  if (value == to) return;
  value = std::move(to);
  Redraw();
}

void Image::SetSprite(Asset<Sprite> sprite) { Change(sprite_, std::move(sprite)); }
void Image::SetFill(Fill fill) { Change(fill_, fill); }
void Image::SetFillAmount(float amount) { Change(fillAmount_, amount); }
void Image::SetKeepsAspect(bool keeps) { Change(keepsAspect_, keeps); }

void Image::SetNativeSize() {
  if (sprite_) object.SetSize(sprite_->size);
}

Rect Image::DrawnArea() const {
  const Rect all = object.LocalRect();
  if (!keepsAspect_ || !sprite_) return all;
  const Vec2 size = sprite_->size, pivot = object.Pivot();
  // The smaller ratio makes the picture fit both ways: a sprite of 100 by 50 in a rectangle of 200
  // by 200 is doubled to 200 by 100. The pivot lies at the origin, so with a pivot of (0.5, 0.5)
  // the area begins at (-100, -50).
  const Vec2 seen = size * std::min(all.width / size.x, all.height / size.y);
  return {-seen.x * pivot.x, -seen.y * pivot.y, seen.x, seen.y};
}

// ---- in nine parts

namespace {

// One axis of a sprite that is drawn in nine parts: the positions of its four lines, and the parts of the sprite at
// which they are, from 0 to 1.
struct Lines {
  std::array<float, 4> lines, parts;

  // With from 0, length 200, borders of 10, size 50 and scale 1, the lines are 0, 10, 190, 200 and
  // the parts 0, 0.2, 0.8, 1.
  Lines(float from, float length, Vec2 border, float size, float scale)
      : lines{from, from + border.x * scale, from + length - border.y * scale, from + length},
        parts{0, border.x / size, 1 - border.y / size, 1} {}

  void Cut(float low, float high) {  // keeps only the part between the two positions
    const Lines all = *this;
    for (size_t i = 0; i < 4; ++i) {
      lines[i] = std::clamp(lines[i], low, high);
      parts[i] = all.PartAt(lines[i]);
    }
  }
  float PartAt(float line) const {
    size_t i = 0;
    while (i < 2 && line > lines[i + 1]) ++i;
    // Lines may coincide, as they do without a border; the check prevents a division by zero.
    const float length = lines[i + 1] - lines[i];
    return length > 0 ? Mix(parts[i], parts[i + 1], (line - lines[i]) / length) : parts[i];
  }
};

void AddBetween(Mesh& mesh, const Lines& x, const Lines& y, Rect uv) {
  const auto rect = [](Vec2 low, Vec2 high) { return Rect{low.x, low.y, high.x - low.x, high.y - low.y}; };
  const auto uvAt = [&](size_t column, size_t row) {
    return uv.Min() + uv.Size() * Vec2{x.parts[column], y.parts[row]};
  };
  for (size_t row = 0; row < 3; ++row)
    for (size_t column = 0; column < 3; ++column) {
      const Rect area = rect({x.lines[column], y.lines[row]}, {x.lines[column + 1], y.lines[row + 1]});
      // Empty cells are left out, so a sprite without a border yields a single quad.
      if (area.width > 0 && area.height > 0) mesh.AddRect(area, rect(uvAt(column, row), uvAt(column + 1, row + 1)));
    }
}

}  // namespace

void Image::DrawStretched(Mesh& mesh, Rect area, Rect uv) const {
  const Edges border = sprite_ && !keepsAspect_ ? sprite_->border : Edges();
  const Vec2 size = sprite_ ? sprite_->size : Vec2{1, 1};
  const float wide = border.left + border.right, high = border.bottom + border.top;
  // Shrinks the borders on both axes alike when they don't fit: borders of 10 and 10 in a width of
  // 10 give 0.5, and nothing is left for the middle.
  const float scale = std::min({1.f, wide > 0 ? area.width / wide : 1, high > 0 ? area.height / high : 1});
  Lines x(area.x, area.width, {border.left, border.right}, size.x, scale);
  Lines y(area.y, area.height, {border.bottom, border.top}, size.y, scale);
  const Vec2 from = area.Min(), to = area.Max(), filled = area.Size() * std::clamp(fillAmount_, 0.f, 1.f);
  // Fill::Whole matches none of these cases, so the fill amount has no effect on it.
  if (fill_ == Fill::Right) x.Cut(from.x, from.x + filled.x);
  if (fill_ == Fill::Left) x.Cut(to.x - filled.x, to.x);
  if (fill_ == Fill::Up) y.Cut(from.y, from.y + filled.y);
  if (fill_ == Fill::Down) y.Cut(to.y - filled.y, to.y);
  AddBetween(mesh, x, y, uv);
}

// ---- around a point

// Returns where a ray from the point leaves the square between (0, 0) and (1, 1). The angle runs clockwise from the
// top.
static Vec2 EdgeAt(Vec2 point, float angle) {
  const Vec2 way{std::sin(angle), std::cos(angle)};
  const auto reach = [](float from, float way) {
    // A ray parallel to an axis never reaches that side; the huge distance lets the other axis win
    // the minimum.
    return std::abs(way) < 1e-6f ? 1e6f : ((way > 0 ? 1 : 0) - from) / way;
  };
  return point + way * std::min(reach(point.x, way.x), reach(point.y, way.y));
}

void Image::DrawAround(Mesh& mesh, Vec2 point, float turns, Rect area, Rect uv) const {
  // Steps of an eighth turn, so that the shape includes all corners.
  constexpr float eighth = std::numbers::pi_v<float> / 4;
  // The end angle. A circle filled to 0.3 ends after 2.4 eighths, so the loop adds three pieces
  // and the last is cut short.
  const float end = turns * 8 * eighth * std::clamp(fillAmount_, 0.f, 1.f);
  const auto corner = [&](Vec2 at) {
    return Vertex{area.Min() + area.Size() * at, uv.Min() + uv.Size() * at, 0xffffffff};
  };
  for (float from = 0; from < end; from += eighth) {
    const Vertex last = corner(EdgeAt(point, std::min(from + eighth, end)));
    // The doubled last corner turns the quad into a triangle.
    mesh.Add({corner(point), corner(EdgeAt(point, from)), last, last});
  }
}

void Image::Draw(Mesh& mesh) {
  const Rect area = DrawnArea(), uv = sprite_ ? sprite_->Uv() : Rect{0, 0, 1, 1};
  // Besides drawing nothing needlessly, this keeps the scale in DrawStretched above zero.
  if (area.width <= 0 || area.height <= 0) return;
  if (sprite_) mesh.Use(sprite_->texture);
  if (fill_ == Fill::Circle)
    DrawAround(mesh, {0.5f, 0.5f}, 1, area, uv);
  else if (fill_ == Fill::Quarter)
    DrawAround(mesh, {0, 0}, 0.25f, area, uv);
  else
    DrawStretched(mesh, area, uv);
}

void Image::Describe(Description& d) {
  Visual::Describe(d);
  d.Property("sprite", &Image::GetSprite, &Image::SetSprite);
  d.Property("fill", &Image::GetFill, &Image::SetFill);
  d.Property("fillAmount", &Image::FillAmount, &Image::SetFillAmount);
  d.Property("keepAspect", &Image::KeepsAspect, &Image::SetKeepsAspect);
}
