#include "engine/text/font.h"

#include <hb.h>

#include <filesystem>

#include "engine/assets.h"
#include "engine/text/font_files.h"

namespace {

using namespace FontFiles;

struct Entry {
  std::string_view name, bold;
  std::string_view latin;
  float latinGrowth, growth;  // `growth` is for all other letters except emoji
};

// A rounded Japanese face, warm and easy to read, with a latin one whose letters have widths of their own.
constexpr Entry table[] = {
    {"body", "bold", latin, 0.005f, 0},
    {"bold", "bold", boldLatin, 0, 0.016f},
    {"title", "title", boldLatin, 0.006f, 0.021f},
};

const AssetSource<Font> builtIn([](std::string_view name) -> Asset<Font> {
  const auto entry = std::ranges::find(table, name, &Entry::name);
  if (entry == std::end(table)) return nullptr;
  const float growth = entry->growth;
  const Font::Part parts[] = {{entry->latin, entry->latinGrowth, true},
                              {otherScripts, growth, true},
                              {japanese, growth},
                              {entry->latin},
                              {emoji},
                              {rareKanji, growth},
                              {hangul, growth},
                              {otherScripts, growth}};
  return std::make_shared<Font>(parts, entry->bold);
});

// Includes the dash, because that of the Japanese face doesn't touch the next one, and Cyrillic, which is as wide as
// kanji there.
bool IsLatin(char32_t letter) {
  return letter < 0x7F || (letter >= 0xC0 && letter < 0x250) || (letter >= 0x400 && letter < 0x530) || letter == U'—';
}

// Returns whether the character belongs to the letter before it: an accent or voicing mark.
bool IsMark(char32_t letter) {
  return hb_unicode_general_category(hb_unicode_funcs_get_default(), letter) ==
         HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK;
}

}  // namespace

Font::Font(std::span<const Part> parts, std::string_view bold) : bold_(bold) {
  for (const Part& part : parts)
    if (const FontFace* face = FontFace::Open(std::filesystem::path(FontFiles::folder) / part.file, part.growth))
      faces_.push_back({face, part.latinOnly});
}

Asset<Font> Font::Bold() const { return FindAsset<Font>(bold_); }

const FontFace* Font::FaceOf(char32_t letter) const {
  for (const Face& one : faces_)
    if ((!one.latinOnly || IsLatin(letter)) && one.face->Has(letter)) return one.face;
  return faces_.empty() ? nullptr : faces_.back().face;
}

void Font::Shape(std::u32string_view text, std::span<GlyphShape> shapes) const {
  for (size_t begin = 0, end; begin < text.size(); begin = end) {
    const FontFace* const face = FaceOf(text[begin]);
    for (end = begin + 1; end < text.size() && (IsMark(text[end]) || FaceOf(text[end]) == face);) ++end;
    if (face) face->Shape(text, begin, end, shapes);
    for (size_t i = begin; i < end; ++i)
      // Shows nothing for a missing mark, rather than a box over its letter.
      if (shapes[i].id == 0 && IsMark(text[i])) shapes[i] = {};
  }
}
