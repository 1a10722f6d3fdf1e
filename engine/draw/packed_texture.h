// PackedTexture: the texture of a package's picture. It stays compressed, a twentieth of its size, until it is drawn.
#pragma once

#include "core/formats/package.h"
#include "engine/draw/outline.h"

class PackedTexture : public Texture {
 public:
  explicit PackedTexture(const Picture& picture);

  const Outline* OutlineOf(Rect uv);  // of the sprite that lies just there, if any
  bool IsOpaque(Rect uv);             // false where that isn't known

 private:
  void Send(bool isNew) override;
  void Unpack();
  Rect InPixels(Rect uv) const;

  std::optional<Bytes> packed_;  // until it is unpacked
  const bool isWebp_;
  std::vector<Rect> parts_;        // of its sprites, in pixels
  std::vector<Outline> outlines_;  // for each of them, once it is unpacked
};

// The mesh without the clear corners of its large sprites; none if it has no such sprite.
std::optional<Mesh> CutToOutlines(const Mesh& mesh);
bool IsOpaque(const Quad& quad, Texture* texture);  // with the standard shader
