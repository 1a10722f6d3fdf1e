// RawImage: a texture that fills its object's rectangle: what a camera filmed, a movie, a picture drawn by code.
#pragma once

#include "engine/draw/texture.h"
#include "engine/draw/visual.h"

class RawImage : public Visual {
 public:
  const Asset<Texture>& GetTexture() const { return texture_; }
  void SetTexture(Asset<Texture> texture);
  Rect Uv() const { return uv_; }  // the part of it that is shown, 0 to 1; beyond that if the texture repeats
  void SetUv(Rect uv);
  void SetNativeSize();  // gives the object the texture's size, with one canvas unit for each pixel

  static void Describe(Description& d);

 protected:
  void Draw(Mesh& mesh) override;

 private:
  Asset<Texture> texture_;
  Rect uv_{0, 0, 1, 1};
};
