// The rules of the April game of 2025 that the client plays by itself: its texts, the gauge, and a live's comments.
#include <gmock/gmock.h>

#include "minigames/af2025/af2025_util.h"
#include "minigames/af2025/live/auto_align_scroll_view.h"
#include "minigames/af2025/live/comment_stream.h"
#include "minigames/af2025/top/gift_gauge.h"

using namespace AF2025;
using testing::ElementsAre;

namespace {

TEST(FanClubTexts, ShortenLargeNumbers) {
  // 万 is ten thousand. The decimal is cut and not rounded, so 19999 gives 1.9, and it is left out
  // where it is 0. Above 99.9万 the text stays the same.
  const std::pair<int, std::string> likes[] = {{9999, "9999"},     {10000, "1万"},   {12345, "1.2万"},
                                               {19999, "1.9万"},   {200000, "20万"}, {999999, "99.9万"},
                                               {5000000, "99.9万"}};
  for (const auto& [count, text] : likes) EXPECT_EQ(AF2025Util::GetLikeCountText(count), text);
  EXPECT_EQ(AF2025Util::GetGiftCountText(999999, true), "999999");
  // The flag adds the plus sign only when the count is over the limit. At exactly 999999 there is
  // none.
  EXPECT_EQ(AF2025Util::GetGiftCountText(1000000, true), "999999＋");
  EXPECT_EQ(AF2025Util::GetGiftCountText(1000000, false), "999999");
}

TEST(GiftGauge, HasAPlaceForEachStep) {
  const int needs[] = {10, 50, 100, 200};
  // Each need has a fixed place on the gauge, and the fill moves evenly between two of them. 10
  // lies at 0.075 and 100 at 0.69, and the end is 1, so 150, halfway from 100 to 200, gives 0.845.
  // Totals below 0 or over the last need stay at the ends.
  const std::pair<int, float> fills[] = {{-1, 0},      {0, 0},        {5, 0.0375f}, {10, 0.075f}, {30, 0.2275f},
                                         {100, 0.69f}, {150, 0.845f}, {200, 1},     {999, 1}};
  for (const auto& [total, fill] : fills) EXPECT_FLOAT_EQ(CalcGaugePercent(needs, total), fill) << total;
}

TEST(GiftList, RestsAtAWholeGift) {
  // Gifts are 100 wide. Both -150 and -250 lie halfway and go to -200, the even multiple. The end
  // of the list is a resting place too: with 410 hidden, -409 goes to -410, while -401 is nearer
  // to -400. Nothing rests beyond either end.
  const std::tuple<float, float, float> places[] = {{-150, 1000, -200}, {-250, 1000, -200}, {-990, 930, -930},
                                                    {-409, 410, -410},  {-401, 410, -400},  {30, 1000, 0},
                                                    {-40, 0, 0}};
  for (const auto& [x, hidden, rest] : places) EXPECT_EQ(AutoAlignScrollView::Nearest(x, 100, hidden), rest) << x;
}

// Ten seconds, then a question with two answers, then an end for both.
class CommentStreamTest : public testing::Test {
 protected:
  // The fans' line carries the id and the answer, so a test can see from the text which group is
  // running.
  static LiveCommentGroup Group(int id, int answer, double seconds, std::vector<LiveComment> comments) {
    return {.GroupId = id,
            .StorySelectId = answer,
            .TimeSec = seconds,
            .Raito = 99,
            .CharacterList = std::move(comments),
            .NormalCommentList = {fmt::format("{}/{}", id, answer)}};
  }
  static LiveCommentPlan Plan() {
    LiveCommentPlan plan;
    plan.MobNameList = {"a", "b", "c"};
    // The two groups with id 2 are the answers to the question and differ in StorySelectId. Only
    // the chosen one may be heard.
    plan.GroupList = {Group(1, 0, 10, {{2, 3, "early"}, {9, 4, "late"}}), Group(2, 0, 5, {{1, 5, "no"}}),
                      Group(2, 1, 5, {{1, 6, "yes"}}), Group(3, 0, 5, {{1, 7, "end"}})};
    return plan;
  }

  // What is written in so many seconds, at this frame rate.
  void Watch(double seconds, int choice = 0, int framesASecond = 30) {
    characters.clear();
    fans.clear();
    for (int frame = 0; frame < seconds * framesASecond; ++frame) {
      const CommentStream::News news = stream.Step(1. / framesASecond, choice);
      if (news.characterComment) characters.push_back(news.characterComment->Comment);
      for (const auto& line : news.fanLines) fans.push_back(line.text);
    }
  }

  CommentStream stream{Plan(), "ハル", 1};
  std::vector<std::string> characters, fans;
};

TEST_F(CommentStreamTest, WaitsAtAQuestionAndFollowsTheAnswer) {
  Watch(9);
  EXPECT_THAT(characters, ElementsAre("early", "late")) << "the late one comes before the question";
  // 29 seconds have passed, far more than the first group lasts, but the stream stays at the
  // question until Select is called.
  Watch(20);
  EXPECT_THAT(characters, ElementsAre()) << "the story isn't there yet";
  stream.CheckCommentLagAndDoSelectProcessing();
  stream.Select();
  Watch(3, 1);
  EXPECT_THAT(characters, ElementsAre("yes"));
  EXPECT_THAT(fans, testing::Each("2/1"));
  // Seven seconds after the answer its group of five seconds is over, and the end that both
  // answers share has begun.
  Watch(4, 1);
  EXPECT_THAT(characters, ElementsAre("end"));
}

TEST_F(CommentStreamTest, CatchesUpWhenTheStoryIsEarlier) {
  Watch(4);
  stream.CheckCommentLagAndDoSelectProcessing();
  // Only four seconds have passed, so the stream jumps to the question at 10. What the first group
  // still had to say is dropped, and "no" is the first comment after it.
  EXPECT_NEAR(stream.GetStoryTimeWithLag(), 10, 1e-6);
  stream.Select();
  Watch(2, 0);
  EXPECT_THAT(characters, ElementsAre("no"));
}

TEST_F(CommentStreamTest, FollowsTheExcitementAtAnyFrameRate) {
  Watch(6, 0, 24);
  const size_t slow = fans.size();
  EXPECT_NEAR(double(slow), 6 / 0.275, 1.5) << "at an excitement of 50";
  CommentStream again(Plan(), "ハル", 1);
  // Watch works on the member, so the fresh stream has to take its place. Otherwise the second
  // count would start six seconds into the plan.
  std::swap(stream, again);
  Watch(6, 0, 144);
  EXPECT_NEAR(double(fans.size()), double(slow), 1);
}

TEST(CommentStream, DoesWithoutAPlan) {
  CommentStream stream({}, "ハル", 1);
  EXPECT_TRUE(stream.Step(1, 0).fanLines.empty());
}

}  // namespace
