// Occlusion: what opaque pictures will cover isn't painted. Their opaque parts go into the depth buffer first, and what
// lies below them fails the depth test, for a tenth of its price. Each quad's depth is its number in the order of
// painting (see shader.cpp).
#pragma once

#include "engine/draw/mesh.h"

class Occlusion {
 public:
  explicit Occlusion(RenderTexture* target);  // null: the window. While this lives, what is painted there is tested
  ~Occlusion();
  Occlusion(const Occlusion&) = delete;

  void Add(const Quad& part, const Affine& view, int number);  // an opaque part of the quad with that number
  void Paint();                                                // what was added, over what was before

 private:
  std::vector<Vec3> corners_;  // of triangles
};
