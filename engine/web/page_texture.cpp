/*
 * Copies a page's picture into a texture, at first in bands of rows over several calls, afterwards
 * whole in each call. Take lends its pixels to Send for one upload and judges from the row count
 * whether the texture holds one picture or a mix.
 */
#include "engine/web/page_texture.h"

#include <epoxy/gl.h>

uint64_t PageTexture::Take(const WebPage::Picture& picture) {
  const bool wasWhole = rows_ == Height();
  if (rows_ == 0) first_ = picture.number;
  pixels_ = picture.pixels;
  Apply();
  NameOnGpu();
  pixels_ = nullptr;
  const bool isWhole = wasWhole || (rows_ == Height() && first_ == picture.number);
  return isWhole ? picture.number : 0;
}

void PageTexture::Send(bool isNew) {
  if (isNew) {
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, Width(), Height());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, GL_BLUE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_RED);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_ONE);
  }
  // At a width of 1080, 262144 / 1080 gives 242 rows a call, so 1920 rows take eight calls.
  constexpr int mostFreshPixels = 1 << 18;
  const int from = rows_ % Height();
  const int count = rows_ == Height() ? Height() : std::min(Height() - from, std::max(mostFreshPixels / Width(), 1));
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, from, Width(), count, GL_RGBA, GL_UNSIGNED_BYTE, pixels_ + from * Width());
  rows_ = from + count;
}
