#pragma once

#include "engine/draw/texture.h"
#include "engine/web/web_page.h"

// A page's newest frame on the graphics card.
class PageTexture : public Texture {
 public:
  PageTexture(int width, int height) : Texture(width, height) {}
  void Take(const WebPage::Picture& picture);  // at once, for its pixels don't stay

 private:
  void Send(bool isNew) override;

  const uint32_t* pixels_ = nullptr;
};
