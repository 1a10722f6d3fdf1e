// The story rally's rules: where to go first, tea, comments with blanks, and when the epilogue opens.
#include <gtest/gtest.h>

#include "events/story_rally/dining_hall/ambient_voices.h"
#include "events/story_rally/group_select/group_select.h"
#include "events/story_rally/sage_book/book_pages.h"
#include "events/story_rally/sage_book/comment.h"
#include "events/story_rally/tea_game/tea_game.h"
#include "events/story_rally/top/rally_top.h"

using namespace StoryRally;

namespace {

// Group 4 has the lowest order but starts a day after now, so it is passed over. Groups 2 and 3
// then tie at 1, and the earlier one wins. With group 4 alone nothing is open, which gives -1.
TEST(StoryRallyRules, TheFirstOpenCountryInTheRecommendedOrderIsRecommended) {
  const DateTime now{2027, 1, 7};
  const Manager::EventStoryRallyInfo progress;
  const std::vector<Manager::EventStoryRallyGroupTable::Info> groups{
      {.groupId = 1, .recommendOrder = 2},
      {.groupId = 2, .recommendOrder = 1},
      {.groupId = 3, .recommendOrder = 1},
      {.groupId = 4, .startTime = DateTime(2027, 1, 8), .recommendOrder = 0}};
  EXPECT_EQ(CalcRecommendGroupId(groups, {}, progress, now), 2);
  EXPECT_EQ(CalcRecommendGroupId({groups[3]}, {}, progress, now), -1);
}

TEST(StoryRallyRules, TeaIsJudgedByItsBandsWithTheirTolerance) {
  using enum StoryRallyMiniGameRank;
  // The first pair bounds Success, the second GreatSuccess, and each bound gives way by about
  // 0.01: 0.39 still passes for 0.4 and 0.61 for 0.6, while 0.38 and 0.62 don't.
  const TeaBands bands{0.4f, 0.6f, 0.48f, 0.52f};
  const std::pair<float, StoryRallyMiniGameRank> levels[] = {
      {0, TooLittle},        {0.38f, TooLittle}, {0.39f, Success}, {0.46f, Success}, {0.47f, GreatSuccess},
      {0.53f, GreatSuccess}, {0.61f, Success},   {0.62f, TooMuch}, {1, TooMuch}};
  for (const auto& [level, rank] : levels) EXPECT_EQ(Judge(level, bands), rank) << level;
}

TEST(StoryRallyRules, NoTalkComesAgainBeforeAllWerePlayed) {
  // One chooser serves the three rounds, since it has to remember what was played. The set holds
  // three names only if the three picks differ.
  TalkChooser talks;
  const std::vector<std::string> names{"a", "b", "c"};
  for (int round = 0; round < 3; ++round) {
    const std::set<std::string> played{talks.Choose(names), talks.Choose(names), talks.Choose(names)};
    EXPECT_EQ(played.size(), 3u);
  }
  EXPECT_EQ(talks.Choose({}), "");
}

TEST(StoryRallyRules, AVoiceRestsForAsManyPicksAsItsRowSays) {
  AmbientVoices voices;
  // Each voice rests for two picks after its own, which leaves two of the four to choose from.
  voices.SetVoices({{.voice_name = "a", .exclude_count = 2},
                    {.voice_name = "b", .exclude_count = 2},
                    {.voice_name = "c", .exclude_count = 2},
                    {.voice_name = "d", .exclude_count = 2}});
  std::vector<std::string> picked;
  for (int i = 0; i < 40; ++i) picked.push_back(voices.PickVoice()->voice_name);
  for (size_t i = 2; i < picked.size(); ++i) {
    EXPECT_NE(picked[i], picked[i - 1]);
    EXPECT_NE(picked[i], picked[i - 2]);
  }
}

TEST(StoryRallyRules, ACommentBreaksBetweenLettersButNotWithinABlank) {
  const std::vector<CommentSegment> segments{
      {.text = "あいう"}, {.selectAreaNo = 1, .options = {{.select_comment = "x"}}}, {.text = "え\nお"}};
  const auto letter = [](std::string_view) { return 10.f; };
  const auto blank = [](std::string_view) { return 30.f; };
  const auto pieces = LayOutComment(segments, 50, letter, blank);
  ASSERT_EQ(pieces.size(), 4u);
  EXPECT_EQ(pieces[0].text, "あいう");
  EXPECT_EQ(std::pair(pieces[1].line, pieces[1].x), std::pair(1, 0.f)) << "the blank needs a line of its own";
  EXPECT_EQ(std::pair(pieces[2].line, pieces[2].x), std::pair(1, 36.f));
  EXPECT_EQ(std::pair(pieces[3].line, pieces[3].text), std::pair(2, std::string("お")));
}

TEST(StoryRallyRules, BlanksStandWhereTheTextNumbersThem) {
  // A number is read to its last digit, so #12 is blank 12 and not blank 1 before a 2. A # without
  // digits stays text.
  const auto segments = ReadComment("#1と#12、#", {}, {});
  ASSERT_EQ(segments.size(), 4u);
  EXPECT_EQ(segments[0].selectAreaNo, 1);
  EXPECT_EQ(segments[1].text, "と");
  EXPECT_EQ(segments[2].selectAreaNo, 12);
  EXPECT_EQ(segments[3].text, "、#");
}

TEST(StoryRallyRules, TheDishThatWasServedMostIsRemembered) {
  EXPECT_EQ(PickMaxCountFood({{.food_id = 1, .count = 3}, {.food_id = 2, .count = 5}, {.food_id = 3, .count = 1}}), 2);
  // Without any count there is no favourite, and the answer is -1.
  EXPECT_EQ(PickMaxCountFood({{.food_id = 1}, {.food_id = 2}}), -1);
}

TEST(StoryRallyRules, TheEpilogueNeedsAllTreasuresAndItsDay) {
  using enum EpilogueState;
  const DateTime day{2027, 1, 8}, before{2027, 1, 7}, after{2027, 1, 9};
  // The last argument matters while treasures are missing: after the day it turns Locked into
  // Hidden. With the treasures complete and the day past, it doesn't keep the epilogue from being
  // Open.
  EXPECT_EQ(EpilogueStateOf(false, day, before, false), Hidden);
  EXPECT_EQ(EpilogueStateOf(true, day, before, false), Dated);
  EXPECT_EQ(EpilogueStateOf(false, day, after, false), Locked);
  EXPECT_EQ(EpilogueStateOf(false, day, after, true), Hidden);
  EXPECT_EQ(EpilogueStateOf(true, day, after, true), Open);
}

}  // namespace
