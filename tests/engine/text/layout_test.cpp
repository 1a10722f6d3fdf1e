#include "engine/text/layout.h"

#include "core/text.h"
#include "tests/engine/world_test.h"

namespace {

using testing::ElementsAre;
using testing::FloatNear;

class LayoutTest : public WorldTest {
 protected:
  LayoutTest() {
    format.font = FindAsset<Font>("body");
    format.size = 20;
    format.align = Align::TopLeft;
    format.widthOfSprite = [](std::string_view) { return 2.f; };
  }

  TextLayout Set(std::string_view text, float width = 0) const { return LayOut(text, format, {0, 0, width, 100}); }

  // The text line by line.
  std::vector<std::string> Lines(std::string_view text, float width) const {
    const TextLayout layout = Set(text, width);
    std::vector<std::string> lines(layout.lineCount);
    for (const Glyph& glyph : layout.glyphs) lines[glyph.line] += *Strings::Characters(text.substr(glyph.byte)).begin();
    return lines;
  }

  TextFormat format;
};

TEST_F(LayoutTest, BreaksLinesWhereJapaneseTypesettingAllowsIt) {
  const std::pair<std::string, std::vector<std::string>> cases[] = {
      {"船長様たちの夜", {"船長様た", "ちの夜"}},
      {"船長の夜、星", {"船長の", "夜、星"}},        // no comma at the start of a line
      {"船長様「夜」", {"船長様", "「夜」"}},        // no opening bracket at its end
      {"ああああッピー", {"あああ", "あッピー"}},    // no small letter or long vowel at the start
      {"夜です――星", {"夜です", "――星"}},            // a dash stays whole
      {"あいうえ おかき", {"あいうえ ", "おかき"}},  // a blank hangs over the edge
      {"ab abcdef", {"ab ", "abcdef"}},
      {"一\n\n二\n", {"一\n", "\n", "二\n", ""}},
      {"", {""}},
  };
  for (const auto& [text, lines] : cases) EXPECT_EQ(Lines(text, 80), lines);
  EXPECT_EQ(Lines("abcdefghijklmnop", 80).size(), 3);  // too long for any line: broken anywhere
  EXPECT_EQ(Lines("長い行も幅がなければ折れない", 0).size(), 1);
}

TEST_F(LayoutTest, GivesEveryCharacterAGlyphWithItsPlaceInTheSource) {
  const TextLayout layout = Set("<color=red>魔</color>😀 <b>b</b><br>c");
  std::vector<std::array<int, 3>> places;
  for (const Glyph& glyph : layout.glyphs) places.push_back({glyph.byte, glyph.unit, glyph.line});
  using Place = std::array<int, 3>;
  EXPECT_THAT(places, ElementsAre(Place{11, 11, 0}, Place{22, 20, 0}, Place{26, 22, 0}, Place{30, 26, 0},
                                  Place{35, 31, 0}, Place{39, 35, 1}));
  EXPECT_EQ(layout.StyleOf(layout.glyphs[0]).colour, (Colour{1, 0, 0}));
  EXPECT_EQ(layout.StyleOf(layout.glyphs[1]).colour, std::nullopt);
  EXPECT_TRUE(layout.StyleOf(layout.glyphs[3]).bold);
}

}  // namespace
