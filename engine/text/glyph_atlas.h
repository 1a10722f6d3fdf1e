// The letters' pictures, side by side in a few textures, each drawn once for a size on the screen.
#pragma once

#include "engine/asset.h"
#include "engine/text/font_face.h"

class Texture;

struct GlyphInk {
  Asset<Texture> page;  // none for a letter without ink
  Rect uv;
  Rect area;  // in pixels, from the pen
};

// The pen may stand between two pixels, by quarters. Glyphs found before stay valid: each keeps its page alive.
struct GlyphLook {
  const FontFace* face;
  uint32_t glyph;
  float size;         // in pixels
  int quarters = 0;   // of a pixel, right of a border between two
  float outline = 0;  // in pixels
};
GlyphInk FindGlyph(const GlyphLook& look);
