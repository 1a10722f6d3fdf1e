// The files of the faces that the fonts are made of.
#pragma once

namespace FontFiles {

constexpr std::string_view folder = "/usr/share/fonts/";
constexpr std::string_view japanese = "truetype/motoya-l-maruberi/MTLmr3m.ttf";
constexpr std::string_view latin = "opentype/mplus/Mplus1-Regular.otf";
constexpr std::string_view boldLatin = "opentype/mplus/Mplus1-Bold.otf";

// For characters that players type and the fonts above lack.
constexpr std::string_view emoji = "truetype/noto/NotoColorEmoji.ttf";
constexpr std::string_view rareKanji = "truetype/droid/DroidSansFallbackFull.ttf";
constexpr std::string_view hangul = "truetype/nanum/NanumSquareRoundR.ttf";
constexpr std::string_view otherScripts = "truetype/dejavu/DejaVuSans.ttf";

}  // namespace FontFiles
