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
void Image::SetOverrideSprite(Asset<Sprite> sprite) { Change(overrideSprite_, std::move(sprite)); }
void Image::SetFill(Fill fill) { Change(fill_, fill); }
void Image::SetFillAmount(float amount) { Change(fillAmount_, amount); }
void Image::SetKeepsAspect(bool keeps) { Change(keepsAspect_, keeps); }

void Image::SetNativeSize() {
  if (Shown()) object.SetSize(Shown()->size);
}

Rect Image::Place() const {
  const Rect all = object.LocalRect();
  if (!keepsAspect_ || !Shown()) return all;
  const Vec2 size = Shown()->size, pivot = object.Pivot();
  const Vec2 seen = size * std::min(all.width / size.x, all.height / size.y);
  return {-seen.x * pivot.x, -seen.y * pivot.y, seen.x, seen.y};
}

// ---- in nine parts

namespace {

// One axis of a stretched sprite: where its four lines lie, and which parts of it they are, from 0 to 1.
struct Lines {
  std::array<float, 4> places, parts;

  Lines(float from, float length, Vec2 border, float size, float scale)
      : places{from, from + border.x * scale, from + length - border.y * scale, from + length},
        parts{0, border.x / size, 1 - border.y / size, 1} {}

  void Cut(float low, float high) {  // leaves what lies between
    const Lines all = *this;
    for (size_t i = 0; i < 4; ++i) {
      places[i] = std::clamp(places[i], low, high);
      parts[i] = all.PartAt(places[i]);
    }
  }
  float PartAt(float place) const {
    size_t i = 0;
    while (i < 2 && place > places[i + 1]) ++i;
    const float length = places[i + 1] - places[i];
    return length > 0 ? Mix(parts[i], parts[i + 1], (place - places[i]) / length) : parts[i];
  }
};

void AddBetween(Mesh& mesh, const Lines& x, const Lines& y, Rect uv) {
  const auto rect = [](Vec2 low, Vec2 high) { return Rect{low.x, low.y, high.x - low.x, high.y - low.y}; };
  const auto uvAt = [&](size_t column, size_t row) {
    return uv.Min() + uv.Size() * Vec2{x.parts[column], y.parts[row]};
  };
  for (size_t row = 0; row < 3; ++row)
    for (size_t column = 0; column < 3; ++column) {
      const Rect place = rect({x.places[column], y.places[row]}, {x.places[column + 1], y.places[row + 1]});
      if (place.width > 0 && place.height > 0) mesh.AddRect(place, rect(uvAt(column, row), uvAt(column + 1, row + 1)));
    }
}

}  // namespace

void Image::DrawStretched(Mesh& mesh, Rect place, Rect uv) const {
  const Edges border = Shown() && !keepsAspect_ ? Shown()->border : Edges();
  const Vec2 size = Shown() ? Shown()->size : Vec2{1, 1};
  const float wide = border.left + border.right, high = border.bottom + border.top;
  const float scale = std::min({1.f, wide > 0 ? place.width / wide : 1, high > 0 ? place.height / high : 1});
  Lines x(place.x, place.width, {border.left, border.right}, size.x, scale);
  Lines y(place.y, place.height, {border.bottom, border.top}, size.y, scale);
  const Vec2 from = place.Min(), to = place.Max(), filled = place.Size() * std::clamp(fillAmount_, 0.f, 1.f);
  if (fill_ == Fill::Right) x.Cut(from.x, from.x + filled.x);
  if (fill_ == Fill::Left) x.Cut(to.x - filled.x, to.x);
  if (fill_ == Fill::Up) y.Cut(from.y, from.y + filled.y);
  if (fill_ == Fill::Down) y.Cut(to.y - filled.y, to.y);
  AddBetween(mesh, x, y, uv);
}

// ---- around a point

// Where a ray from the point leaves the square between (0, 0) and (1, 1); the angle runs clockwise from the top.
static Vec2 EdgeAt(Vec2 point, float angle) {
  const Vec2 way{std::sin(angle), std::cos(angle)};
  const auto reach = [](float from, float way) {
    return std::abs(way) < 1e-6f ? 1e6f : ((way > 0 ? 1 : 0) - from) / way;
  };
  return point + way * std::min(reach(point.x, way.x), reach(point.y, way.y));
}

void Image::DrawAround(Mesh& mesh, Vec2 point, float turns, Rect place, Rect uv) const {
  constexpr float eighth = std::numbers::pi_v<float> / 4;  // so that all corners are met
  const float end = turns * 8 * eighth * std::clamp(fillAmount_, 0.f, 1.f);
  const auto corner = [&](Vec2 at) {
    return Vertex{place.Min() + place.Size() * at, uv.Min() + uv.Size() * at, 0xffffffff};
  };
  for (float from = 0; from < end; from += eighth) {
    const Vertex last = corner(EdgeAt(point, std::min(from + eighth, end)));
    mesh.Add({corner(point), corner(EdgeAt(point, from)), last, last});
  }
}

void Image::Draw(Mesh& mesh) {
  const Rect place = Place(), uv = Shown() ? Shown()->Uv() : Rect{0, 0, 1, 1};
  if (place.width <= 0 || place.height <= 0) return;
  if (Shown()) mesh.Use(Shown()->texture);
  if (fill_ == Fill::Circle)
    DrawAround(mesh, {0.5f, 0.5f}, 1, place, uv);
  else if (fill_ == Fill::Quarter)
    DrawAround(mesh, {0, 0}, 0.25f, place, uv);
  else
    DrawStretched(mesh, place, uv);
}

void Image::Describe(Description& d) {
  Visual::Describe(d);
  d.Property("sprite", &Image::GetSprite, &Image::SetSprite);
  d.Property("fill", &Image::GetFill, &Image::SetFill);
  d.Property("fillAmount", &Image::FillAmount, &Image::SetFillAmount);
  d.Property("keepAspect", &Image::KeepsAspect, &Image::SetKeepsAspect);
}
