// One font file, or a bolder cut of it. Faces stay open for good: a client has a handful.
#pragma once

#include "core/geometry.h"

struct FT_FaceRec_;
struct hb_font_t;

// A letter's shape in a text of size 1.
struct GlyphShape {
  const class FontFace* face = nullptr;  // none: nothing is drawn
  uint32_t id = 0;
  float advance = 0;
  Vec2 offset;
};

// What a glyph covers, in pixels; row 0 is the lowest.
struct GlyphPicture {
  int left = 0, bottom = 0;  // of its lower left corner, from the pen
  int width = 0, height = 0;
  std::vector<uint8_t> coverage;
};

class FontFace {
 public:
  // Growth makes all strokes bolder by that share of the size. Null and logged when the file can't be used.
  static const FontFace* Open(const std::string& path, float growth = 0);

  bool Has(char32_t letter) const;

  // Fills the shapes of these letters of the text, one each; those that melt into another stay empty.
  void Shape(std::u32string_view text, size_t begin, size_t end, std::span<GlyphShape> shapes) const;

  // At a size in pixels, with the pen a share of a pixel right of a border, and with an outline of so many pixels.
  GlyphPicture Draw(uint32_t glyph, float size, float shift = 0, float outline = 0) const;

  const int number;  // counts the open faces

 private:
  FontFace(int number, const std::string& path, float growth);

  std::string path_;
  float growth_;
  FT_FaceRec_* shapes_ = nullptr;
  hb_font_t* metrics_ = nullptr;
};
