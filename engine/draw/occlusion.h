// Occlusion: skips pixels that an occluder will hide. The occluders' opaque parts are written into the depth buffer
// first; pixels behind them then fail the depth test, which costs a tenth of painting them. Each quad's depth is its
// number in the order of painting (see shader.cpp).
#pragma once

#include "engine/draw/mesh.h"

class Occlusion {
 public:
  explicit Occlusion(RenderTexture* target);  // null: the window. While this lives, all painting there is depth-tested
  ~Occlusion();
  Occlusion(const Occlusion&) = delete;

  void Add(const Quad& part, const Affine& view, int number);  // an opaque part of the quad with that number
  void Paint();                                                // writes the parts that were added into the depth buffer

 private:
  std::vector<Vec3> corners_;  // the corners of triangles to paint
};
