// The pictures of letters, side by side in a few textures. Each is drawn once for each size on the screen.
#pragma once

#include "engine/asset.h"
#include "engine/text/font_face.h"

class Texture;

struct GlyphInk {
  Asset<Texture> page;  // unset for a letter without ink, such as a space
  Rect uv;
  Rect area;  // in pixels, measured from the pen
};

// The pen may stand between two pixels, by quarters. Glyphs found before stay valid: each keeps its page alive.
struct GlyphLook {
  const FontFace* face;
  uint32_t glyph;
  float size;         // in pixels
  int quarters = 0;   // how far the pen is to the right of a pixel's border, in quarters of a pixel
  float outline = 0;  // in pixels
};
GlyphInk FindGlyph(const GlyphLook& look);
