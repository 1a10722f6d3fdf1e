// Turns the letters of a laid-out text into quads, with the effects beside the text.
#pragma once

#include "engine/draw/mesh.h"
#include "engine/text/glyph_atlas.h"
#include "engine/text/layout.h"

class Text;

class LetterPainter {
 public:
  LetterPainter(const Text& text, const TextLayout& layout, int visible);
  void Draw(Mesh& mesh);

 private:
  struct Letters {
    std::vector<GlyphInk> inks;  // their areas are in the text's own space
    std::vector<Quad> quads;
  };
  void AddLetter(const Glyph& glyph);
  GlyphInk InkOf(const Glyph& glyph, float outline = 0) const;
  Letters Behind(Colour colour, float outline, Vec2 distance = {}) const;
  static void Put(const Letters& letters, Mesh& mesh);

  const Text& text_;
  const TextLayout& layout_;
  std::span<const Glyph> glyphs_;
  const float scale_;  // the number of screen pixels in a canvas unit
  Letters letters_;
};
