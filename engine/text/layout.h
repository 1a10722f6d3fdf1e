// Text layout: breaks a text into lines by the rules of Japanese and Latin script, and places each letter in a box.
#pragma once

#include "engine/align.h"
#include "engine/text/font.h"
#include "engine/text/markup.h"

struct TextFormat {
  Asset<Font> font;
  float size = 24;
  Align align = Align::Centre;
  float lineSpacing = 1;  // times the height of a line
  bool wraps = true;      // whether lines are wrapped, if the box has a width
  bool overflows = true;  // otherwise lines that end below the box are left out
  bool hasTags = true;
};

// A letter and its area. Every character has one; those of spaces and line breaks show nothing.
struct Glyph {
  Rect area;     // as wide as it advances, as high as its size
  int byte = 0;  // its position in the text in bytes, with tags
  int unit = 0;  // its position in 16-bit units, with tags
  int line = 0;
  int run = 0;  // the index in TextLayout::runs, which has its style

  Vec2 pen;  // the pen's position on the baseline
  GlyphShape shape;
};

struct TextLayout {
  const LetterStyle& StyleOf(const Glyph& glyph) const { return runs[glyph.run].style; }

  std::vector<Glyph> glyphs;
  std::vector<MarkedText::Run> runs;
  int lineCount = 0;
  Vec2 preferred;  // the width without wrapping, and the height with it
};

TextLayout LayOut(std::string_view text, const TextFormat& format, Rect box);
