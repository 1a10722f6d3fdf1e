// Splits a text into letters and the styles that its tags give them.
//
//   <color=#ff1568> <color=red>   <size=20> <size=120%>   <b> <i>   <sprite name="icon_coin">   <br>
//   <voffset=3>  higher by so much        <indent=1em>  where these lines begin        <margin-right=1em>
//
// Each ends with </NAME>; they may overlap. What is no tag stands as it is.
#pragma once

#include "core/geometry.h"
#include "engine/asset.h"

class Sprite;
constexpr char32_t pictureLetter = 0xE000;  // stands for a sprite; lines break beside it as beside a digit

struct LetterStyle {
  float size = 24;
  std::optional<Colour> colour;  // if unset, the text's own colour
  bool bold = false, italic = false;
  float raise = 0, indent = 0, marginRight = 0;
  Asset<Sprite> sprite;  // the sprite that is shown in place of a pictureLetter
};

struct MarkedText {
  struct Source {            // where a letter stands in the text, tags included
    int byte = 0, unit = 0;  // in bytes, in 16-bit units
  };
  struct Run {
    int begin = 0;  // the index of its first letter; the run reaches to the next one
    LetterStyle style;
  };
  std::u32string letters;
  std::vector<Source> sources;
  std::vector<Run> runs;  // at least one, even without letters
};

MarkedText ReadMarkup(std::string_view text, float size, bool hasTags = true);

// Escapes text from outside, such as a player's name, so that it is shown as it is, whatever it contains.
std::string EscapeTags(std::string_view text);
