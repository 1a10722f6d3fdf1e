#pragma once

#include "engine/draw/texture.h"
#include "engine/web/web_page.h"

// A page's newest frame on the graphics card.
class PageTexture : public Texture {
 public:
  PageTexture(int width, int height) : Texture(width, height) {}
  // Copies the page's picture at once, since its pixels don't stay. Only the first one is copied in pieces, over
  // several calls: fresh memory takes longer to fill than a frame has time for. Returns the number of the picture that
  // is there as a whole, 0 for none.
  uint64_t Take(const WebPage::Picture& picture);

 private:
  void Send(bool isNew) override;

  const uint32_t* pixels_ = nullptr;
  int rows_ = 0;        // the number of rows that have been filled
  uint64_t first_ = 0;  // the number of the picture from which the first rows were copied
};
