/*
 * Moves pixels between memory and the card as late as possible. Apply only sets a flag; NameOnGpu
 * does the upload and renews the mipmaps, so whoever binds the texture must get its name there.
 * After the first upload the copy in memory is dropped, and Get or Set reads it back from the
 * card. Render textures have a framebuffer as well: painting into them puts the memory copy and
 * the mipmaps out of date.
 */
#include "engine/draw/texture.h"

#include <epoxy/gl.h>

#include "engine/draw/gpu.h"

Texture::Texture(Bitmap bitmap) : bitmap_(std::move(bitmap)), width_(bitmap_.Width()), height_(bitmap_.Height()) {}

Texture::~Texture() {
  if (!name_) return;
  glDeleteTextures(1, &name_);
  NoteFreedPixels(width_ * height_);
}

Texture& Texture::White() {
  static Texture white(Bitmap(1, 1, Colour()));
  white.isSmooth_ = false;  // unfiltered, it has the same colour, but needs a quarter of the samples
  return white;
}

uint32_t Texture::NameOnGpu() {
  if (isChanged_) Upload();
  // The flag is cleared only while mipmaps are wanted, so changes made in the meantime still count
  // when they are needed again.
  if (hasMipmaps_ && std::exchange(areMipmapsStale_, false)) {
    glBindTexture(GL_TEXTURE_2D, name_);
    glGenerateMipmap(GL_TEXTURE_2D);
  }
  return name_;
}

void Texture::NeedMipmaps() {
  // Only the filter changes here; the smaller copies themselves are made by NameOnGpu.
  if (std::exchange(hasMipmaps_, true)) return;
  SetParameters();
}

void Texture::DropMipmaps() {
  if (std::exchange(hasMipmaps_, false)) SetParameters();
}

void Texture::Upload() {
  NeedGpu();
  isChanged_ = false;
  areMipmapsStale_ = true;
  const bool isNew = !name_;
  if (isNew) glGenTextures(1, &name_);
  glBindTexture(GL_TEXTURE_2D, name_);
  if (isNew) SetParameters();  // before the pixels; otherwise the driver may reserve room for mipmaps
  Send(isNew);
}

void Texture::Send(bool isNew) {
  // Textures for cameras have no pixels until these draw, but can be shown before: they begin clear.
  if (isNew && bitmap_.IsEmpty()) bitmap_ = Bitmap(width_, height_);
  const void* pixels = bitmap_.IsEmpty() ? nullptr : bitmap_.Pixels();
  if (isNew) {
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    bitmap_ = {};  // most pixels are never read again
    NoteFreedPixels(width_ * height_);
  } else if (pixels) {
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
  }
}

void Texture::SetParameters() {
  // Before the first upload there is nothing to set; Upload calls this again once the name exists.
  if (!name_) return;
  glBindTexture(GL_TEXTURE_2D, name_);
  const int filter = isSmooth_ ? GL_LINEAR : GL_NEAREST, wrap = repeats_ ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasMipmaps_ ? GL_LINEAR_MIPMAP_LINEAR : filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

void Texture::SetSmooth(bool smooth) {
  isSmooth_ = smooth;
  SetParameters();
}

void Texture::SetRepeats(bool repeats) {
  repeats_ = repeats;
  SetParameters();
}

Colour Texture::Get(int x, int y) {
  if (bitmap_.IsEmpty()) bitmap_ = Read();
  return bitmap_.Get(x, y);
}

void Texture::Set(int x, int y, Colour colour) {
  // Upload sends the whole bitmap, so the other pixels must be there before one is changed.
  if (bitmap_.IsEmpty()) bitmap_ = Read();
  bitmap_.Set(x, y, colour);
}

Bitmap Texture::Read() {
  Bitmap pixels(width_, height_);
  uint32_t frame = 0;
  int before = 0;
  const uint32_t name = NameOnGpu();
  // The caller may be reading from a framebuffer of its own, so its binding is put back
  // afterwards.
  glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &before);
  glGenFramebuffers(1, &frame);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
  glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, name, 0);
  glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, pixels.Pixels());
  glBindFramebuffer(GL_READ_FRAMEBUFFER, uint32_t(before));
  glDeleteFramebuffers(1, &frame);
  return pixels;
}

// ---- textures that cameras draw into

RenderTexture::RenderTexture(int width, int height) : Texture(std::max(width, 1), std::max(height, 1)) {}

RenderTexture::~RenderTexture() {
  if (frame_) glDeleteFramebuffers(1, &frame_);
  if (stencil_) glDeleteRenderbuffers(1, &stencil_);
}

void RenderTexture::Show(const Bitmap& picture) {
  DropMipmaps();
  glBindTexture(GL_TEXTURE_2D, NameOnGpu());
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, picture.Width(), picture.Height(), GL_RGBA, GL_UNSIGNED_BYTE,
                  picture.Pixels());
  areMipmapsStale_ = true;
  // The card now holds newer pixels than memory, so Get must read them back.
  bitmap_ = {};
}

void RenderTexture::DrawInto() {
  // Must come before NameOnGpu, which would otherwise make mipmaps of a picture that is about to
  // be painted over.
  DropMipmaps();
  const uint32_t name = NameOnGpu();
  areMipmapsStale_ = true;
  bitmap_ = {};
  const bool isNew = !frame_;
  if (isNew) glGenFramebuffers(1, &frame_);
  glBindFramebuffer(GL_FRAMEBUFFER, frame_);
  // The name never changes after the first upload, so attaching the texture once is enough.
  if (isNew) glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, name, 0);
}

// Attaches to the framebuffer that is bound at the moment, so DrawInto must have run first. The
// buffer is then kept for later frames.
void RenderTexture::NeedStencil() {
  if (stencil_) return;
  glGenRenderbuffers(1, &stencil_);
  glBindRenderbuffer(GL_RENDERBUFFER, stencil_);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, Width(), Height());
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil_);
}

Asset<RenderTexture> BorrowRenderTexture(int width, int height) {
  // Never destroyed, because the OpenGL context may end before it would be.
  static auto& pool = *new std::vector<std::shared_ptr<RenderTexture>>;
  // A count of 1 means that only the pool still holds it.
  const auto isFree = [&](const auto& one) { return one.use_count() == 1; };
  for (const auto& one : pool)
    if (isFree(one) && one->Width() == width && one->Height() == height) return one;
  std::erase_if(pool, isFree);  // frees the others: a screen that needs another size rarely goes back to the former
  return pool.emplace_back(std::make_shared<RenderTexture>(width, height));
}
