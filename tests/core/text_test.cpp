/*
 * Checks the text helpers on UTF-8 input, including broken bytes, and their conversion to and from
 * UTF-16. Lengths and cut positions count 16-bit units, not bytes or characters, while the walk
 * goes by whole characters. The number readers return an empty optional for text they refuse.
 */
#include "core/text.h"

#include <gmock/gmock.h>
#include <climits>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// One byte, two, three, and four: the last counts two 16-bit units.
constexpr const char* mixed = "aé魔😀z";

TEST(Strings, CountAndCutIn16BitUnits) {
  EXPECT_EQ(Strings::Length(mixed), 6u);
  EXPECT_EQ(Strings::Length("a\xFF\xE9\xAD"), 4u) << "each broken byte counts";
  // The units of the sample are a 0, é 1, 魔 2, 😀 3 and 4, z 5. A cut that would split 😀 leaves it
  // out altogether, whether the cut falls at the end or at the start.
  EXPECT_EQ(Strings::Cut(mixed, 1, 2), "é魔");
  EXPECT_EQ(Strings::Cut(mixed, 3), "😀z");
  EXPECT_EQ(Strings::Cut(mixed, 0, 4), "aé魔") << "no half character at the end";
  EXPECT_EQ(Strings::Cut(mixed, 4), "z") << "nor at the start";
  EXPECT_EQ(Strings::Cut(mixed, 9), "");
}

TEST(Strings, WalkByCharacter) {
  const auto walk = [](std::string_view text) {
    std::vector<std::string> characters;
    for (std::string_view character : Strings::Characters(text)) characters.emplace_back(character);
    return characters;
  };
  EXPECT_THAT(walk(mixed), ElementsAre("a", "é", "魔", "😀", "z"));
  // C0 AF is an overlong form and ED A0 80 a lone surrogate. Neither is valid UTF-8, so each byte
  // comes out by itself.
  EXPECT_THAT(walk("\xC0\xAFx\xED\xA0\x80"), ElementsAre("\xC0", "\xAF", "x", "\xED", "\xA0", "\x80"));
  EXPECT_THAT(walk("魔\xE9\xAD"), ElementsAre("魔", "\xE9", "\xAD"));
  EXPECT_THAT(walk(""), IsEmpty());
}

TEST(Strings, SplitKeepsEmptyParts) {
  EXPECT_THAT(Strings::Split("1##2#", "#"), ElementsAre("1", "", "2", ""));
  EXPECT_THAT(Strings::Split("", "#"), ElementsAre(""));
  EXPECT_THAT(Strings::Split("a<br>b", "<br>"), ElementsAre("a", "b"));
}

TEST(Strings, ReadNumbersStrictly) {
  // Spaces around a number and a leading plus are accepted. Values beyond 32 bits and left-over
  // characters give no number.
  const std::pair<const char*, std::optional<int>> integers[] = {
      {"12", 12},         {" +7\n", 7}, {"-2147483648", INT_MIN},
      {"2147483648", {}}, {"1.0", {}},  {"1,000", {}},
      {"", {}},           {"+-1", {}},  {"12a", {}},
      {"1 2", {}},
  };
  for (const auto& [text, expected] : integers) EXPECT_EQ(Strings::ToInt(text), expected) << text;

  // Commas may group digits before the decimal point but not after it, and 1e99 is too large for a
  // float.
  const std::pair<const char*, std::optional<float>> floats[] = {
      {"1.5", 1.5f}, {"1,234.5", 1234.5f}, {"-.5", -0.5f}, {"3", 3.f},   {"1e3", 1000.f},
      {"1.2,3", {}}, {"nan", {}},          {"inf", {}},    {"1e99", {}}, {"", {}},
  };
  for (const auto& [text, expected] : floats) EXPECT_EQ(Strings::ToFloat(text), expected) << text;

  EXPECT_EQ(Strings::ToLong("-9007199254740993"), -9007199254740993);
  EXPECT_EQ(Strings::ToBool(" TRUE"), true);
  EXPECT_EQ(Strings::ToBool("False"), false);
  EXPECT_EQ(Strings::ToBool("1"), std::nullopt);
}

TEST(Strings, TrimReplaceLower) {
  EXPECT_EQ(Strings::Trim(" \u3000魔法 使い\r\n"), "魔法 使い");
  EXPECT_EQ(Strings::Trim(" \u3000"), "");
  EXPECT_EQ(Strings::Replace("a<br>b<br>", "<br>", "\n"), "a\nb\n");
  // The search goes on behind the replacement: the first two letters become one, the third stays,
  // and the result isn't searched again. An empty pattern changes nothing.
  EXPECT_EQ(Strings::Replace("aaa", "aa", "a"), "aa");
  EXPECT_EQ(Strings::Replace("aaa", "", "b"), "aaa");
  EXPECT_EQ(Strings::Lower("AbcＡÉЖ魔"), "abcａéж魔");
}

TEST(Strings, ConvertToUtf16AndBack) {
  EXPECT_EQ(Strings::ToUtf16(mixed), u"aé魔😀z");
  EXPECT_EQ(Strings::FromUtf16(u"aé魔😀z"), mixed);
  // A low surrogate with no high one before it and a high one at the end; each becomes U+FFFD. The
  // 0 ends the string.
  constexpr char16_t halves[] = {0xDE00, 'a', 0xD83D, 0};
  EXPECT_EQ(Strings::FromUtf16(halves), "\uFFFDa\uFFFD");
}

}  // namespace
