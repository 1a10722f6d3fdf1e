/*
 * Checks the pure functions behind the backlog and the story titles, which turn text or sizes into
 * a result without any scene.
 */
#include <gtest/gtest.h>

#include "resources/story_kinds.h"
#include "story/backlog/log_block_controller.h"
#include "util/text.h"

namespace {

// Colour tags and codes take no room: "<color=#ff1568>abcd" breaks after c, and a tag at the break
// stays on the upper line. "<b>" isn't known as a tag, so its "<" is the third visible character
// after a and b.
TEST(Backlog, LinesWrapByVisibleCharacters) {
  const std::pair<const char*, const char*> cases[] = {{"", ""},
                                                       {"あいう", "あいう"},
                                                       {"あいうえ　\n ", "あいう\nえ"},
                                                       {" a\r\n\nb", " a\n\nb"},
                                                       {"<color=#ff1568>abcd</color>", "<color=#ff1568>abc\nd</color>"},
                                                       {"abc<color=red>d", "abc<color=red>\nd"},
                                                       {"#ff1568ab<b>", "#ff1568ab<\nb>"}};
  for (const auto& [text, wrapped] : cases) EXPECT_EQ(StringExtension::GetFormatSerifu(text, 3), wrapped);
  EXPECT_EQ(StringExtension::SplitByNewLine("abcd", 2), "ab\ncd");
}

// Usually a row is 40 higher than the first argument, but icons may need more: 115 instead of 96,
// and 175 instead of 164.
TEST(Backlog, RowsLeaveRoomForTheirIcons) {
  EXPECT_EQ(story::LogRowHeight(56, 0, 0), 96);
  EXPECT_EQ(story::LogRowHeight(56, 0, 1), 115);
  EXPECT_EQ(story::LogRowHeight(90, 1, 1), 130);
  EXPECT_EQ(story::LogRowHeight(124, 2, 2), 175);
}

// Either width of space and digit will do. Only a number before the last 話 counts, so おとぎ話 stays
// whole.
TEST(StoryKinds, ASpotsTitleGivesItsNameAndNumber) {
  EXPECT_EQ(story::ParseSpotTitle("灯台の夜　2話").title, "灯台の夜");
  EXPECT_EQ(story::ParseSpotTitle("灯台の夜 2話").number, 2);
  EXPECT_EQ(story::ParseSpotTitle("灯台の夜　１２話").number, 12);
  EXPECT_EQ(story::ParseSpotTitle("おとぎ話 2話").title, "おとぎ話");
  EXPECT_EQ(story::ParseSpotTitle("昔話のつづき").title, "昔話のつづき");
}

}  // namespace
