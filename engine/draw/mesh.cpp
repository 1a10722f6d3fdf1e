#include "engine/draw/mesh.h"

uint32_t PackColour(Colour colour) {
  const auto part = [](float value) { return uint32_t(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); };
  return part(colour.r) | part(colour.g) << 8 | part(colour.b) << 16 | part(colour.a) << 24;
}

void Mesh::Use(Asset<Texture> texture) {
  if (parts_.empty() || parts_.back().texture != texture) parts_.push_back({std::move(texture)});
}

void Mesh::Add(const Quad& quad) {
  if (parts_.empty()) parts_.emplace_back();
  ++parts_.back().count;
  quads_.push_back(quad);
}

void Mesh::AddRect(Rect place, Rect uv, Colour colour) {
  const uint32_t packed = PackColour(colour);
  const Vec2 low = place.Min(), high = place.Max(), from = uv.Min(), to = uv.Max();
  Add({Vertex{low, from, packed}, Vertex{{low.x, high.y}, {from.x, to.y}, packed}, Vertex{high, to, packed},
       Vertex{{high.x, low.y}, {to.x, from.y}, packed}});
}

void Mesh::Clear() {
  parts_.clear();
  quads_.clear();
}
