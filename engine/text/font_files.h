// The files of the faces that the fonts are made of.
#pragma once

namespace FontFiles {

constexpr const char* japanese = "/usr/share/fonts/truetype/motoya-l-maruberi/MTLmr3m.ttf";
constexpr const char* latin = "/usr/share/fonts/opentype/mplus/Mplus1-Regular.otf";
constexpr const char* boldLatin = "/usr/share/fonts/opentype/mplus/Mplus1-Bold.otf";

}  // namespace FontFiles
