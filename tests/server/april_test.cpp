/*
 * Checks how the server offers the April games and takes their results. Offer sets the season's
 * year and asks for the title; a result for another year's game is then refused. State builds up
 * within a test, so the order of the plays matters: a score or time is a record only against those
 * sent before it.
 */
#include "server/april/season.h"

#include "tests/server/server_test.h"

namespace {

class AprilTest : public ServerTest {
 protected:
  void Offer(int year) {
    Arrange([&](Server::Call& call) { call.State<Server::AprilSeason>().year = year; });
    Ask("game/title");
  }
  static constexpr int isOver = 10037, wrongInput = 30001;
};

TEST_F(AprilTest, OffersOneGameADay) {
  // Seven days for seven years: the set is full only if no year comes twice.
  std::set<int> years;
  for (int day = 0; day < 7; ++day, Pass(TimeSpan::FromDays(1))) {
    const Json params = Ask("game/title")["af_params"];
    EXPECT_EQ(params.Int("status"), 2);
    years.insert(params.Int("year"));
  }
  EXPECT_EQ(years, (std::set{2020, 2021, 2022, 2023, 2024, 2025, 2026}));
  // On this date the status is 1 instead of 2, and a stored status of -1 leaves the parameters out
  // altogether.
  server->SetNow(DateTime(2027, 4, 1, 12));
  EXPECT_EQ(Ask("game/title")["af_params"].Int("status"), 1);
  Arrange([](Server::Call& call) { call.State<Server::AprilSeason>().status = -1; });
  EXPECT_FALSE(Ask("game/title").Has("af_params"));
}

TEST_F(AprilTest, TakesResultsOnlyOfTheGameThatItNamed) {
  const std::string result = R"({"char_id":3,"score":120})";
  Offer(2021);
  EXPECT_EQ(StatusOf("game/aF2020Result", result), isOver);
  Offer(2020);
  EXPECT_TRUE(Ask("game/aF2020Result", result).Bool("high_score_flag"));
  EXPECT_FALSE(Ask("game/aF2020Result", result).Bool("high_score_flag")) << "it must be higher";
  EXPECT_EQ(StatusOf("game/aF2020Result", R"({"char_id":22,"score":1})"), wrongInput);
  EXPECT_EQ(StatusOf("game/aF2020Result", R"({"char_id":3,"score":-1})"), wrongInput);
  // 12000 is kept as 9999, so the 9999 sent next only equals the record.
  Ask("game/aF2020Result", R"({"char_id":3,"score":12000})");
  EXPECT_FALSE(Ask("game/aF2020Result", R"({"char_id":3,"score":9999})").Bool("high_score_flag"))
      << "it counts as 9999";
  Pass(TimeSpan::FromHours(20));
  EXPECT_EQ(StatusOf("game/aF2020Result", result), 0) << "the player hasn't been back at the title";
  // With the end set to the present moment the game is over: the end itself no longer belongs to
  // the season.
  Arrange([](Server::Call& call) { call.State<Server::AprilSeason>().end = call.now; });
  EXPECT_EQ(StatusOf("game/aF2020Result", result), isOver);
}

TEST_F(AprilTest, KeepsTheShortestTimeOfEachStage) {
  Offer(2023);
  const auto play = [&](int time) {
    return Ask("game/aF2023Result", fmt::format(R"({{"char_id":1,"stage_id":2,"clear_time":{}}})", time))
        .Bool("new_record_flag");
  };
  // Shorter is better: 95'000 doesn't beat 90'000, but 80'000 does. Stage 1 isn't played and stays
  // at 0.
  EXPECT_TRUE(play(90'000));
  EXPECT_FALSE(play(95'000));
  EXPECT_TRUE(play(80'000));
  const Json records = Ask("game/aF2023Info");
  EXPECT_EQ(records.Int("best_record_level_1"), 0);
  EXPECT_EQ(records.Int("best_record_level_2"), 80'000);
}

TEST_F(AprilTest, JewelsEarnTheTitlesUpToTheirRank) {
  const auto play = [&](int score, int sticks = 0) {
    return Ask("game/aF2026Result",
               fmt::format(R"({{"char_id":4,"score":{},"stick_count":{},"skill_count":1}})", score, sticks));
  };
  Offer(2026);
  EXPECT_FALSE(Ask("game/aF2026Info").Has("previous_char_id")) << "a first play";
  // 20'000 points reach two titles at once; the same score again earns none, and 90'000 adds only
  // the third.
  const Json first = play(20'000, 2);
  EXPECT_TRUE(first.Bool("high_score_flag"));
  EXPECT_EQ(first["title_ids"].Write(), "[2601,2602]");
  EXPECT_FALSE(first.Has("!title")) << "Home would announce them once more";
  const Json second = play(20'000, 1);
  EXPECT_FALSE(second.Bool("high_score_flag"));
  EXPECT_EQ(second["title_ids"].Write(), "[]");
  // This reply counts as lost, so title 2603 stays waiting until Home tells of it after the next
  // log-in.
  server->AnswerBadly({.path = "game/aF2026Result", .isLost = true});
  EXPECT_EQ(play(90'000)["title_ids"].Write(), "[2603]");
  Ask("game/login");
  EXPECT_EQ(Home()["!title"].Write(), "[2603]") << "the game was killed before it could tell";
  const Json info = Ask("game/aF2026Info");
  EXPECT_EQ(info.Int("high_score"), 90'000);
  // Sticks add up over the plays, 2 + 1 + 0, while the score above is the highest single one.
  EXPECT_EQ(info.Int("total_stick_count"), 3);
  EXPECT_EQ(info.Int("previous_char_id"), 4);
  for (const char* wrong : {R"({"char_id":22,"score":1,"stick_count":0,"skill_count":0})",
                            R"({"char_id":1,"score":1,"stick_count":-1,"skill_count":0})"})
    EXPECT_EQ(StatusOf("game/aF2026Result", wrong), wrongInput) << wrong;
}

}  // namespace
