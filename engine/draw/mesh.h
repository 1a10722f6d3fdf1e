// Mesh: what a visual draws, in quads. A triangle is a quad that repeats its last corner.
#pragma once

#include "engine/draw/texture.h"

struct Vertex {
  Vec2 position;
  Vec2 uv;          // 0 to 1 over the texture, from its lower left corner
  uint32_t colour;  // from PackColour (bitmap.h)
};
using Quad = std::array<Vertex, 4>;  // lower left, upper left, upper right, lower right
Quad MakeQuad(Rect area, Rect uv = {0, 0, 1, 1}, Colour colour = {});

class Mesh {
 public:
  // The quads that follow show this texture; without one they are plain colour.
  void Use(Asset<Texture> texture);
  void Add(const Quad& quad);
  void AddRect(Rect area, Rect uv = {0, 0, 1, 1}, Colour colour = {}) { Add(MakeQuad(area, uv, colour)); }
  void Clear();

  struct Part {  // neighbouring quads with one texture
    Asset<Texture> texture;
    int count = 0;
  };
  const std::vector<Part>& Parts() const { return parts_; }
  const std::vector<Quad>& Quads() const { return quads_; }

 private:
  std::vector<Part> parts_;
  std::vector<Quad> quads_;
};
