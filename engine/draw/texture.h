// Texture: a picture on the graphics card. It goes there when it is first drawn.
#pragma once

#include "engine/asset.h"
#include "engine/draw/bitmap.h"

class Texture {
 public:
  explicit Texture(Bitmap bitmap);
  virtual ~Texture();
  Texture(const Texture&) = delete;
  static Texture& White();  // used where there is no texture

  int Width() const { return width_; }
  int Height() const { return height_; }
  Vec2 Size() const { return {float(width_), float(height_)}; }

  void SetSmooth(bool smooth);    // filters between neighbouring pixels; on by default
  void SetRepeats(bool repeats);  // repeats beyond its edges; otherwise it is clamped to them

  Colour Get(int x, int y);
  void Set(int x, int y, Colour colour);  // takes effect with Apply
  void Apply() { isChanged_ = true; }

  Bitmap Read();         // its pixels as they are on the card
  uint32_t NameOnGpu();  // uploads it if need be
  void NeedMipmaps();    // smaller copies of itself, for shaders that blur it

 protected:
  Texture(int width, int height) : width_(width), height_(height) {}
  virtual void Send(bool isNew);  // sends its pixels to the card; the texture is bound already

  void DropMipmaps();  // frees the mipmaps until they are needed again

  Bitmap bitmap_;  // its pixels in memory: until they are on the card, and again from when somebody asks for them
  bool areMipmapsStale_ = true;

 private:
  void Upload();
  void SetParameters();

  int width_, height_;
  uint32_t name_ = 0;
  bool isSmooth_ = true, repeats_ = false, isChanged_ = true, hasMipmaps_ = false;
};

// A texture that cameras draw into.
class RenderTexture : public Texture {
 public:
  RenderTexture(int width, int height);
  ~RenderTexture() override;

  void DrawInto();  // makes it the render target
  void NeedStencil();
  void Show(const Bitmap& picture);  // replaces its content by a picture of the same size

 private:
  uint32_t frame_ = 0, stencil_ = 0;
};

// Returns a texture of that size: one that nobody uses any more, or a new one. To return it, drop the handle.
Asset<RenderTexture> BorrowRenderTexture(int width, int height);
