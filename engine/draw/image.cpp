#include "engine/draw/image.h"

#include "engine/description.h"

static const KnownComponent<Image> known;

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

// One axis of a stretched sprite: four lines with their places in the texture.
struct Lines {
  std::array<float, 4> places, uvs;

  Lines(float from, float length, float uvFrom, float uvLength, float size, float low, float high) {
    const float share = std::min(1.f, length / std::max(low + high, 1e-6f));  // a small rectangle has small borders
    places = {from, from + low * share, from + length - high * share, from + length};
    uvs = {uvFrom, uvFrom + uvLength * low / size, uvFrom + uvLength * (1 - high / size), uvFrom + uvLength};
  }

  // Leaves what lies between two places.
  void Cut(float low, float high) {
    const auto all = *this;
    for (size_t i = 0; i < 4; ++i) {
      places[i] = std::clamp(places[i], low, high);
      uvs[i] = all.UvAt(places[i]);
    }
  }
  float UvAt(float place) const {
    size_t i = 0;
    while (i < 2 && place > places[i + 1]) ++i;
    const float length = places[i + 1] - places[i];
    return length > 0 ? Mix(uvs[i], uvs[i + 1], (place - places[i]) / length) : uvs[i];
  }
};

void AddPart(Mesh& mesh, const Lines& x, const Lines& y, size_t column, size_t row) {
  const Vec2 low{x.places[column], y.places[row]}, size = Vec2{x.places[column + 1], y.places[row + 1]} - low;
  const Vec2 uv{x.uvs[column], y.uvs[row]}, uvSize = Vec2{x.uvs[column + 1], y.uvs[row + 1]} - uv;
  if (size.x > 0 && size.y > 0) mesh.AddRect({low.x, low.y, size.x, size.y}, {uv.x, uv.y, uvSize.x, uvSize.y});
}

}  // namespace

// ---- around a point

// Where a ray from the point leaves the square between (0, 0) and (1, 1); the angle runs clockwise from the top.
static Vec2 EdgeAt(Vec2 point, float angle) {
  const Vec2 way{std::sin(angle), std::cos(angle)};
  const auto reach = [](float from, float way) {
    return std::abs(way) < 1e-6f ? 1e6f : ((way > 0 ? 1 : 0) - from) / way;
  };
  return point + way * std::min(reach(point.x, way.x), reach(point.y, way.y));
}

static void DrawAround(Mesh& mesh, Vec2 point, float turns, float amount, Rect place, Rect uv) {
  constexpr float eighth = std::numbers::pi_v<float> / 4;
  const float end = turns * 8 * eighth * std::clamp(amount, 0.f, 1.f);
  const auto corner = [&](Vec2 at) {
    return Vertex{place.Min() + place.Size() * at, uv.Min() + uv.Size() * at, 0xffffffff};
  };
  for (float from = 0; from < end; from += eighth) {
    const Vertex last = corner(EdgeAt(point, std::min(from + eighth, end)));
    mesh.Add({corner(point), corner(EdgeAt(point, from)), last, last});
  }
}

void Image::Draw(Mesh& mesh) {
  const Sprite* sprite = Shown().Get();
  const Rect place = Place(), uv = sprite ? sprite->Uv() : Rect{0, 0, 1, 1};
  if (place.width <= 0 || place.height <= 0) return;
  if (sprite) mesh.Use(sprite->texture);
  if (fill_ == Fill::Circle) return DrawAround(mesh, {0.5f, 0.5f}, 1, fillAmount_, place, uv);
  if (fill_ == Fill::Quarter) return DrawAround(mesh, {0, 0}, 0.25f, fillAmount_, place, uv);

  const Edges border = sprite && !keepsAspect_ ? sprite->border : Edges();
  const Vec2 size = sprite ? sprite->size : Vec2{1, 1};
  Lines x(place.x, place.width, uv.x, uv.width, size.x, border.left, border.right);
  Lines y(place.y, place.height, uv.y, uv.height, size.y, border.bottom, border.top);
  const Vec2 low = place.Min(), high = place.Max(), filled = place.Size() * std::clamp(fillAmount_, 0.f, 1.f);
  if (fill_ == Fill::Right) x.Cut(low.x, low.x + filled.x);
  if (fill_ == Fill::Left) x.Cut(high.x - filled.x, high.x);
  if (fill_ == Fill::Up) y.Cut(low.y, low.y + filled.y);
  if (fill_ == Fill::Down) y.Cut(high.y - filled.y, high.y);
  for (size_t row = 0; row < 3; ++row)
    for (size_t column = 0; column < 3; ++column) AddPart(mesh, x, y, column, row);
}

void Image::Describe(Description& d) {
  Visual::Describe(d);
  d.Property("sprite", &Image::GetSprite, &Image::SetSprite);
  d.Property("fill", &Image::GetFill, &Image::SetFill);
  d.Property("fillAmount", &Image::FillAmount, &Image::SetFillAmount);
  d.Property("keepAspect", &Image::KeepsAspect, &Image::SetKeepsAspect);
}
