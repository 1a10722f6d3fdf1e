// The rules of the April game of 2025: coins, gifts and what they earn.
#include "server/april/season.h"
#include "server/items/rewards.h"
#include "tests/server/server_test.h"

namespace {

class FanClubTest : public ServerTest {
 protected:
  FanClubTest() {
    // The year goes into the saved state before the title is asked, so that this call already
    // meets the season of 2025.
    Arrange([](Server::Call& call) { call.State<Server::AprilSeason>().year = 2025; });
    Ask("game/title");
  }
  // Likes are switched off, so a reply differs only by the coins given. The doubled braces are how
  // fmt writes a single one.
  static std::string Gift(int blog, int coins) {
    return fmt::format(R"({{"blog_id":{},"like_blog_flag":false,"like_blog_comment_ids":[],"cost_item_count":{}}})",
                       blog, coins);
  }
  static int Coins(const Json& reply) { return reply["items"].Int("17000"); }
  int Presents() {  // of the club: its titles bring some of their own
    return int(
        std::ranges::count(State<Server::PresentBox>().presents, "ファンクラブからのお礼", &Server::Present::title));
  }
  static constexpr int wrongInput = 30001, isOver = 10037;
};

TEST_F(FanClubTest, GivesCoinsOnceADay) {
  // The reply to the first info is lost, and the login comes between. The next info must still
  // carry initial_flag, so the flag can't simply be spent by the first call.
  server->AnswerBadly({.isLost = true});
  Ask("game/aF2025Info");
  Ask("game/login");
  const Json first = Ask("game/aF2025Info");
  EXPECT_TRUE(first.Bool("initial_flag")) << "nobody has seen the first one";
  EXPECT_EQ(first.String("player_name"), "ハル");
  const int coins = Coins(first);
  EXPECT_GT(coins, 0);
  const Json second = Ask("game/aF2025Info");
  EXPECT_FALSE(second.Bool("initial_flag"));
  EXPECT_EQ(Coins(second), coins);
  // Within a day the second info showed the same purse; only after the day has passed and the
  // title was asked again may it grow.
  Pass(TimeSpan::FromDays(1));
  Ask("game/title");
  EXPECT_GT(Coins(Ask("game/aF2025Info")), coins);
}

TEST_F(FanClubTest, PaysEachStepOfTheGaugeOnce) {
  const int before = Coins(Ask("game/aF2025Info"));
  const Json reply = Ask("game/aF2025Blog", Gift(701, 9));
  EXPECT_EQ(Coins(reply), before - 9);
  EXPECT_EQ(Presents(), 0) << "the first step needs 10";
  Ask("game/aF2025Blog", Gift(701, 1));
  EXPECT_EQ(Presents(), 1);
  // The gauge adds up all blogs: 9 + 1 + 60 = 70, which brings the second present. Character 7
  // keeps the 10 of blog 701, since 1202 belongs to another.
  const Json next = Ask("game/aF2025Blog", Gift(1202, 60));
  EXPECT_EQ(next.Int("total_consumed_cost_count"), 70);
  EXPECT_EQ(next["consumed_count_per_char"].Int("7"), 10);
  EXPECT_EQ(next["consumed_count_per_blog"].Int("1202"), 60);
  EXPECT_EQ(next.Int("display_title_id"), 2512) << "of whoever got most";
  EXPECT_EQ(Presents(), 2) << "each step once";
  // At 71 no further step is reached, so the count of presents has to stay.
  Ask("game/aF2025Blog", Gift(1202, 1));
  EXPECT_EQ(Presents(), 2);
}

TEST_F(FanClubTest, RefusesWhatNoBlogAllows) {
  Ask("game/aF2025Info");
  const auto like = [](int blog, int comment) {
    return fmt::format(R"({{"blog_id":{},"like_blog_flag":true,"like_blog_comment_ids":[{}]}})", blog, comment);
  };
  EXPECT_EQ(StatusOf("game/aF2025Blog", like(301, 30102)), 0);
  EXPECT_EQ(StatusOf("game/aF2025Blog", like(301, 30201)), wrongInput) << "a comment of the next post";
  EXPECT_EQ(StatusOf("game/aF2025Blog", like(399, 39901)), wrongInput) << "there is no such post";
  EXPECT_NE(StatusOf("game/aF2025Blog", Gift(301, 101)), 0) << "more than fit in one gift";
  // This gift must go through for the next to fail: the test counts on a purse of at least 100
  // coins but less than 200.
  Ask("game/aF2025Blog", Gift(301, 100));
  EXPECT_NE(StatusOf("game/aF2025Blog", Gift(301, 100)), 0) << "the purse is too light";
}

TEST_F(FanClubTest, ChargesAllGiftsOfALiveOrNone) {
  const int before = Coins(Ask("game/aF2025Info"));
  const auto live = [](std::string_view gifts) {
    return fmt::format(R"({{"live_id":2,"gifts":[{}],"script_choices":{{"1":0,"2":2}}}})", gifts);
  };
  // The first gift is valid by itself, as the accepted call below shows, so charging one by one
  // would leave a trace in the purse.
  EXPECT_EQ(StatusOf("game/aF2025Live", live(R"({"char_id":3,"gift_id":1},{"char_id":5,"gift_id":1})")), wrongInput)
      << "the second isn't there";
  EXPECT_EQ(StatusOf("game/aF2025Live", live(R"({"char_id":3,"gift_id":99})")), wrongInput) << "no such gift";
  EXPECT_EQ(StatusOf("game/aF2025Live", R"({"live_id":99})"), wrongInput);
  const Json reply = Ask("game/aF2025Live", live(R"({"char_id":3,"gift_id":1},{"char_id":17,"gift_id":2})"));
  // 3 for gift 1 and 10 for gift 2. The difference is taken from before the refused calls, so it
  // also proves that none of them cost anything.
  EXPECT_EQ(Coins(reply), before - 13);
  EXPECT_EQ(reply["consumed_count_per_char"].Int("17"), 10);
  EXPECT_EQ(Coins(Ask("game/aF2025Live", live(""))), before - 13) << "it was watched without gifts";
  EXPECT_EQ(StatusOf("game/aF2025Share", R"({"share_screen_type":0})"), wrongInput);
  // The end is set to the very moment of the call: a season whose end is now counts as over.
  Arrange([](Server::Call& call) { call.State<Server::AprilSeason>().end = call.now; });
  EXPECT_EQ(StatusOf("game/aF2025Live", live("")), isOver);
}

}  // namespace
