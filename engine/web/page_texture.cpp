#include "engine/web/page_texture.h"

#include <epoxy/gl.h>

void PageTexture::Take(const WebPage::Picture& picture) {
  pixels_ = picture.pixels;
  Apply();
  NameOnGpu();
  pixels_ = nullptr;
}

void PageTexture::Send(bool isNew) {
  if (isNew) {
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, Width(), Height());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, GL_BLUE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_RED);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_ONE);
  }
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, Width(), Height(), GL_RGBA, GL_UNSIGNED_BYTE, pixels_);
}
