/*
 * Collects quads in the order of painting and groups neighbours with one texture into parts, whose
 * counts add up to the number of quads.
 */
#include "engine/draw/mesh.h"

Quad MakeQuad(Rect area, Rect uv, Colour colour) {
  const uint32_t packed = PackColour(colour);
  const Vec2 low = area.Min(), high = area.Max(), from = uv.Min(), to = uv.Max();
  return {Vertex{low, from, packed}, Vertex{{low.x, high.y}, {from.x, to.y}, packed}, Vertex{high, to, packed},
          Vertex{{high.x, low.y}, {to.x, from.y}, packed}};
}

void Mesh::Use(Asset<Texture> texture) {
  if (parts_.empty() || parts_.back().texture != texture) parts_.push_back({std::move(texture)});
}

void Mesh::Add(const Quad& quad) {
  // Quads added before any call of Use go into a part without a texture.
  if (parts_.empty()) parts_.emplace_back();
  ++parts_.back().count;
  quads_.push_back(quad);
}

void Mesh::Clear() {
  parts_.clear();
  quads_.clear();
}
