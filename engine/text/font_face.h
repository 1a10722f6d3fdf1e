// One font file, or a bolder cut of it. Faces stay open for good: a client has a handful.
#pragma once

#include "core/geometry.h"

struct FT_FaceRec_;
struct hb_font_t;

// A letter's shape in a text of size 1.
struct GlyphShape {
  const class FontFace* face = nullptr;  // null: nothing is drawn
  uint32_t id = 0;
  float advance = 0;
  Vec2 offset;
};

// How much of each pixel a glyph covers. Row 0 is the lowest.
struct GlyphPicture {
  int left = 0, bottom = 0;  // the position of its lower left corner, measured from the pen
  int width = 0, height = 0;
  std::vector<uint8_t> coverage;
};

class FontFace {
 public:
  // Growth makes all strokes bolder by that share of the size. Null and logged when the file can't be used.
  static const FontFace* Open(const std::string& path, float growth = 0);

  bool Has(char32_t letter) const;

  // Fills the shapes of the letters from `begin` to `end`, one for each letter. Letters that form a glyph with another
  // stay empty.
  void Shape(std::u32string_view text, size_t begin, size_t end, std::span<GlyphShape> shapes) const;

  // Draws a glyph. `size` is in pixels; `shift` is how far the pen is to the right of a pixel's border, 0 to 1;
  // `outline` widens the strokes by so many pixels on each side, for an outline that is drawn behind the glyph.
  GlyphPicture Draw(uint32_t glyph, float size, float shift = 0, float outline = 0) const;

  const int number;  // counts the open faces

 private:
  FontFace(int number, const std::string& path, float growth);

  std::string path_;
  float growth_;
  FT_FaceRec_* shapes_ = nullptr;
  hb_font_t* metrics_ = nullptr;
};
