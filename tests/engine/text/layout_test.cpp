/*
 * Lays out text with LayOut and checks the glyphs it returns: their line, place, size and position
 * in the source. Most tests use the body font at size 20, where a Japanese letter is 20 wide, so a
 * width of 80 holds four. The cases cover line breaks, tags, alignment, shrinking and cutting,
 * scripts that run from the right, and fonts that can't be read.
 */
#include "engine/text/layout.h"
#include "engine/text/font_files.h"

#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "core/text.h"
#include "tests/engine/world_test.h"

namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::FloatNear;
using testing::Gt;
using testing::HasSubstr;
using testing::Lt;

class TextLayoutTest : public WorldTest {
 protected:
  TextLayoutTest() {
    format.font = FindAsset<Font>("body");
    format.size = 20;
    format.align = Align::TopLeft;
  }

  // A width of 0 means no limit, so the text breaks only where it says so itself. The height is
  // 100.
  TextLayout Set(std::string_view text, float width = 0) const { return LayOut(text, format, {0, 0, width, 100}); }

  // The text line by line.
  std::vector<std::string> Lines(std::string_view text, float width) const {
    // Letters are taken from the source at each glyph's byte, so this suits text without tags. The
    // list is sized by lineCount, which keeps lines without a glyph, such as the last one after a
    // final line break.
    const TextLayout layout = Set(text, width);
    std::vector<std::string> lines(layout.lineCount);
    for (const Glyph& glyph : layout.glyphs) lines[glyph.line] += *Strings::Characters(text.substr(glyph.byte)).begin();
    return lines;
  }

  TextFormat format;
};

TEST_F(TextLayoutTest, BreaksLinesWhereJapaneseTypesettingAllowsIt) {
  // Four letters fit. In the second case 船長の夜 would fit too, but then the comma would begin the
  // next line, so 夜 goes down with it.
  const std::pair<std::string, std::vector<std::string>> cases[] = {
      {"船長さんの夜空", {"船長さん", "の夜空"}},
      {"船長の夜、星", {"船長の", "夜、星"}},        // no comma at the start of a line
      {"船長様「夜」", {"船長様", "「夜」"}},        // no opening bracket at its end
      {"ああああッピー", {"あああ", "あッピー"}},    // no small letter or long vowel at the start
      {"夜です――星", {"夜です", "――星"}},            // a dash stays whole
      {"あいうえ おかき", {"あいうえ ", "おかき"}},  // a blank hangs over the edge
      {"船長様！　夜です", {"船長様！　", "夜です"}},
      {"ab abcdef", {"ab ", "abcdef"}},
      {"一\n\n二\n", {"一\n", "\n", "二\n", ""}},
      {"", {""}},
  };
  for (const auto& [text, lines] : cases) EXPECT_EQ(Lines(text, 80), lines);
  EXPECT_EQ(Lines("abcdefghijklmnop", 80).size(), 3);  // too long for any line: broken anywhere
  EXPECT_EQ(Lines("長い行も幅がなければ折れない", 0).size(), 1);
}

TEST_F(TextLayoutTest, PartsNoWordWhereAPhraseEndsNearby) {
  // Eight letters fit, yet the first case breaks after six, behind を, rather than inside お届けします.
  // The last case has 24 letters, exactly three full lines; ending each at a phrase would take
  // four, so there the words are parted.
  const std::pair<std::string, std::vector<std::string>> cases[] = {
      {"港町の名物をお届けします", {"港町の名物を", "お届けします"}},
      {"灯りの色で手紙を読みます", {"灯りの色で手紙を", "読みます"}},
      {"星を見る人、ほしの子たち", {"星を見る人、", "ほしの子たち"}},
      {"交流すると、12%の確率で", {"交流すると、", "12%の確率で"}},
      {"港町の「名物船」を見る", {"港町の", "「名物船」を見る"}},
      {"星を見るあいだだけだよ", {"星を見る", "あいだだけだよ"}},
      {"港町で合成できます", {"港町で", "合成できます"}},
      {"港町で料理を振る舞えます", {"港町で料理を", "振る舞えます"}},
      {"名高い星降る舞台だ", {"名高い星降る", "舞台だ"}},
      {"またいつか月旅行だ", {"またいつか", "月旅行だ"}},
      {"港町の名物をお届けします港町の名物をお届けします",
       {"港町の名物をお届", "けします港町の名", "物をお届けします"}},  // it would take a line more
  };
  for (const auto& [text, lines] : cases) EXPECT_EQ(Lines(text, 160), lines);
}

TEST_F(TextLayoutTest, PartsAWordInKatakanaOnlyWhereThereIsNoRoomForAnotherLine) {
  const std::string text = "はちみつ入りのミルクティーを飲む";
  EXPECT_EQ(Lines(text, 160), (std::vector<std::string>{"はちみつ入りの", "ミルクティーを", "飲む"}));
  // With a height of 60 instead of 100 there is room for two lines. The 16 letters fill them
  // exactly, so the break falls behind ミ and the ninth letter begins the second line.
  const TextLayout low = LayOut(text, format, {0, 0, 160, 60});
  EXPECT_EQ(low.lineCount, 2);
  EXPECT_EQ(low.glyphs[8].area.x, 0);
}

TEST_F(TextLayoutTest, GivesEveryCharacterAGlyphWithItsPlaceInTheSource) {
  const TextLayout layout = Set("<color=red>魔</color>😀 <b>b</b><br>c");
  std::vector<std::array<int, 3>> places;
  // Byte counts UTF-8 and unit counts UTF-16. The letter 魔 at 11 has three bytes but one unit, so
  // with the eight of its closing tag the next glyph is at byte 22 and unit 20. The emoji then
  // takes four bytes and two units.
  for (const Glyph& glyph : layout.glyphs) places.push_back({glyph.byte, glyph.unit, glyph.line});
  using Place = std::array<int, 3>;
  // The fifth place is the <br> itself: a line break has a glyph too, on the line that it ends.
  EXPECT_THAT(places, ElementsAre(Place{11, 11, 0}, Place{22, 20, 0}, Place{26, 22, 0}, Place{30, 26, 0},
                                  Place{35, 31, 0}, Place{39, 35, 1}));
  EXPECT_EQ(layout.StyleOf(layout.glyphs[0]).colour, (Colour{1, 0, 0}));
  EXPECT_EQ(layout.StyleOf(layout.glyphs[1]).colour, std::nullopt);
  EXPECT_TRUE(layout.StyleOf(layout.glyphs[3]).bold);
}

TEST_F(TextLayoutTest, ReadsTagsAroundSingleLettersAndLeavesTheRestAlone) {
  // Known tags vanish even when they overlap, lack a partner or have a value that can't be read;
  // unknown ones stay as text. In the last case a broken byte becomes U+FFFD and a tab a blank,
  // while the control character and the carriage return leave one zero-width space.
  const std::pair<std::string, std::string> cases[] = {
      // source, the letters that remain
      {"<color=#ff1568>あ</color><color=#ff1568>い</color>", "あい"},
      {"<size= 24>あ</size><size=\"30\">い</SIZE>", "あい"},
      {"<b>あ<color=Yellow>い</b>う</color>", "あいう"},  // overlapping
      {"あ</color>い</size>", "あい"},
      {"<color=oops>あ</color><size=big>い</size>", "あい"},
      {"<3 a<b>c 1 < 2 > 0 <> <", "<3 ac 1 < 2 > 0 <> <"},
      {"<wobble>あ</wobble>", "<wobble>あ</wobble>"},
      {EscapeTags("<color=red>x<"), "<color=red>x<"},
      {"a\xff\tb\x01\r\n", "a\uFFFD b\u200B\n"},
  };
  for (const auto& [source, letters] : cases) {
    const std::u32string& read = ReadMarkup(source, 20).letters;
    std::u32string expected;
    for (std::string_view one : Strings::Characters(letters)) expected += Strings::CodeOf(one);
    EXPECT_EQ(read, expected) << source;
  }
  // With false as the last argument tags are not read, so all eight characters remain.
  EXPECT_EQ(ReadMarkup("<b>x</b>", 20, false).letters.size(), 8);
}

TEST_F(TextLayoutTest, PlacesLettersByAlignmentSizeAndTags) {
  format.align = Align::BottomRight;
  const TextLayout layout = LayOut("夜<br><size=40>夜<size=50%>夜</size></size>", format, {-100, -50, 200, 100});
  EXPECT_EQ(layout.glyphs[0].area.Max().x, 100);
  // The 50% refers to the size of the format, 20, and not to the 40 around it: the letter is 10
  // wide.
  EXPECT_EQ(layout.glyphs[3].area.width, 10);
  EXPECT_EQ(layout.glyphs[2].pen.y, layout.glyphs[3].pen.y);  // one baseline
  EXPECT_FLOAT_EQ(layout.glyphs[2].pen.y, -50 + 40 * Font::below);
  // The wider line has 40 + 10, and the heights of the two lines add up to 20 + 40.
  EXPECT_THAT(layout.preferred.x, FloatNear(50, 0.01));
  EXPECT_THAT(layout.preferred.y, FloatNear(60 * (Font::above + Font::below), 0.01));

  format.align = Align::TopLeft;
  // Of the 100 the right margin takes 20, so the first line ends at 80, after the bracket and
  // three letters. The fourth 夜 goes to the second line, where the indent of 20 applies.
  const TextLayout talk = Set("「<indent=1em><margin-right=1em>夜夜夜夜<voffset=3>夜</voffset>", 100);
  EXPECT_EQ(talk.glyphs[4].area.x, 20);  // the second line begins below the first letter of the speech
  EXPECT_EQ(talk.glyphs[4].line, 1);
  EXPECT_FLOAT_EQ(talk.glyphs[5].pen.y, talk.glyphs[4].pen.y + 3);
}

TEST_F(TextLayoutTest, KeepsAPreferredWidthOnOneLineAndCutsWhatDoesNotFit) {
  const float width = Set("船長様 Lv.99 です").preferred.x;
  // A box fitted to the preferred width must hold the text on one line; if rounding made it break,
  // fitted labels would wrap.
  EXPECT_EQ(Set("船長様 Lv.99 です", width).lineCount, 1);
  EXPECT_EQ(Set("船長様 Lv.99 です", width - 1).lineCount, 2);
  EXPECT_EQ(Set("船長様 Lv.99 です", width - 1).preferred.x, width);
  format.overflows = false;
  const TextLayout cut = Set("一\n二\n三\n四\n五\n六", 50);  // 100 high
  // Each line break counts as a glyph, so three lines have six. The fifth was 三 and is now the
  // ellipsis.
  EXPECT_EQ(cut.lineCount, 3);
  EXPECT_EQ(cut.glyphs.size(), 6);
  EXPECT_EQ(cut.glyphs[4].shape.id, Set("…").glyphs[0].shape.id);  // in place of the last letter
}

TEST_F(TextLayoutTest, ShrinksWhatCantBeBrokenToItsBox) {
  // The number has no place to break, so it is drawn at 16 instead of 20. At 0.4 of the width it
  // is broken after all.
  const TextLayout number = Set("99,999,999pt", 0.8f * Set("99,999,999pt").preferred.x);
  EXPECT_EQ(number.lineCount, 1);
  EXPECT_FLOAT_EQ(number.glyphs[0].area.height, 0.8f * 20);
  EXPECT_GT(Set("99,999,999pt", 0.4f * number.preferred.x).lineCount, 1);  // too small to read
  // Between kanji a break is allowed, so the text wraps and keeps its size.
  EXPECT_EQ(Set("鷹鷲鳳凰", 60).glyphs[0].area.height, 20);
  EXPECT_EQ(Set("", 0).preferred.y, Set("鷹", 0).preferred.y);  // nothing to shrink, and no width to shrink it to
  format.wraps = false;
  const TextLayout name = Set("鷹鷲鳳凰", 60);
  EXPECT_EQ(name.lineCount, 1);
  // Without wrapping, 80 must go into 60, which gives 20 * 60 / 80 = 15. The preferred width stays
  // 80, or a box fitted to it could never grow back.
  EXPECT_FLOAT_EQ(name.glyphs[0].area.height, 15);
  EXPECT_FLOAT_EQ(name.preferred.x, 80);
  EXPECT_FLOAT_EQ(Set("鷹　鷲鳳　", 60).glyphs[0].area.height, 15) << "only a blank at the end needs no room";
}

TEST_F(TextLayoutTest, ShowsLettersOfAnyScriptInNames) {
  // A character for private use shows what the fonts give when they lack a letter; the names must
  // not get the same glyph.
  const uint32_t missing = Set("\U000F0000").glyphs[0].shape.id;
  for (const char* letter : {"🥺", "🌟", "🇯🇵", "鷗", "𠮷", "한", "ש", "م"}) {
    const GlyphShape shape = Set(letter).glyphs[0].shape;
    EXPECT_NE(shape.id, missing) << letter;
    const GlyphPicture picture = shape.face->Draw(shape.id, 40);
    EXPECT_THAT(picture.width, AllOf(Gt(15), Lt(60))) << letter;
    EXPECT_GT(std::ranges::max(picture.coverage), 100) << letter;
  }
  EXPECT_LT(Set("и").preferred.x, 15);  // not as wide as a kanji
}

TEST_F(TextLayoutTest, ReadsHebrewAndArabicFromTheRight) {
  const auto order = [&](std::string_view text) {
    const TextLayout layout = Set(text);
    // The map sorts by x, so the result reads as the eye sees it, from left to right, whatever the
    // order of the glyphs.
    std::map<float, std::string> letters;
    for (const Glyph& glyph : layout.glyphs)
      letters[glyph.area.x] += *Strings::Characters(text.substr(glyph.byte)).begin();
    std::string line;
    for (const auto& [x, letter] : letters) line += letter;
    return line;
  };
  EXPECT_EQ(order("夜שלום אב夜"), "夜בא םולש夜");
  // Arabic letters change shape when joined, so ر inside the word must differ from ر alone.
  EXPECT_NE(Set("مرحبا").glyphs[1].shape.id, Set("ر").glyphs[0].shape.id);  // joined to its neighbour
}

TEST_F(TextLayoutTest, ShowsNoBoxForAnAccentThatTheFontLacks) {
  const TextLayout layout = Set("Z\u0351か\u3099");
  // The accent keeps its glyph, so the count still matches the source, but it has no face and
  // nothing to draw. The second pair is merged into the single letter が.
  EXPECT_FALSE(layout.glyphs[1].shape.face);
  EXPECT_EQ(layout.glyphs[2].shape.id, Set("が").glyphs[0].shape.id);
}

TEST_F(TextLayoutTest, LeavesNoLetterAloneOnTheLastLine) {
  const auto lastLine = [&](std::string_view text) {
    const TextLayout layout = Set(text, 200);  // ten letters a line
    return std::ranges::count(layout.glyphs, layout.lineCount - 1, &Glyph::line);
  };
  // Eleven letters would leave one for the second line, so two more go down with it: 8 and 3.
  // Thirteen split into 10 and 3 by themselves.
  EXPECT_EQ(lastLine("夜夜夜夜夜夜夜夜夜夜夜"), 3);
  EXPECT_EQ(lastLine("夜夜夜夜夜夜夜夜夜夜夜夜夜"), 3);
}

TEST_F(TextLayoutTest, FallsBackWhenAFontIsDamaged) {
  AllowError("ttf can't be used");
  const std::string path = fmt::format("{}damaged{}.ttf", testing::TempDir(), getpid());
  // Both streams are temporaries and close at the end of the statement, so the copy is complete on
  // disk before it is cut to 3000 bytes.
  std::ofstream(path) << std::ifstream("/usr/share/fonts/truetype/motoya-l-maruberi/MTLmr3m.ttf").rdbuf();
  std::filesystem::resize_file(path, 3000);
  const Font::Part parts[] = {{path}, {"/there/is/none.ttf"}, {FontFiles::latin}};
  format.font = std::make_shared<Font>(parts, "body");
  // Compared before the second font is made, so its messages don't count here.
  EXPECT_THAT(log, ElementsAre(HasSubstr(path), HasSubstr("none.ttf")));
  const GlyphShape shape = Set("夜").glyphs[0].shape;
  ASSERT_TRUE(shape.face);
  EXPECT_FALSE(shape.face->Draw(shape.id, 20).coverage.empty());
  format.font = std::make_shared<Font>(std::span(parts).first(2), "body");
  EXPECT_EQ(Set("夜と昼").glyphs.size(), 3);  // no font can draw them, but the game doesn't crash
  std::filesystem::remove(path);
}

}  // namespace
