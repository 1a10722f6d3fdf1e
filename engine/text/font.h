// Font: the letters' shapes under the name that code and templates use: "body", "bold", "title".
#pragma once

#include "engine/asset.h"
#include "engine/text/font_face.h"

class Font {
 public:
  struct Part {
    std::string_view file;  // a path, or one below the system's font folder
    float growth = 0;       // makes the strokes bolder, by this share of the font's size
    bool latinOnly = false;
  };

  // Each letter comes from the first part that has it.
  Font(std::span<const Part> parts, std::string_view bold);

  void Shape(std::u32string_view text, std::span<GlyphShape> shapes) const;  // one for each letter
  Asset<Font> Bold() const;                                                  // the font that <b> switches to

  // The share of the size above and below the baseline that a line takes.
  static constexpr float above = 1.06f, below = 0.30f;

 private:
  const FontFace* FaceOf(char32_t letter) const;
  struct Face {
    const FontFace* face;
    bool latinOnly;
  };
  std::vector<Face> faces_;
  std::string bold_;
};
