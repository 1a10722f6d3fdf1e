/*
 * Checks that a reward step is paid once even when the table of steps changes after the payment,
 * first on the Paid record alone and then through the server's requests. The first two tests give
 * one Paid object a series of tables and point ranges, so each result depends on the calls before
 * it. NewStepsTest has a player visit and collect points, restarts the server on the same players
 * file with further rows, and compares the presents by title.
 */
#include "server/items/paid.h"

#include "server/april/season.h"
#include "server/battle/leagues.h"
#include "server/cooking/kitchen.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "tests/server/server_test.h"

namespace {

using namespace Server;
using Steps = std::vector<std::pair<int, int>>;  // thresholds and rewards

// A pair {20, 2} goes in as need 20 and group 2, and the due steps come back in the same form. The
// calls of a test share one record, hence the reference.
Steps Take(Paid& paid, const Steps& table, int before, int now) {
  std::vector<Paid::Step> steps;
  for (const auto& [need, reward] : table) steps.push_back({need, RewardGroupId(reward)});
  Steps due;
  for (const Paid::Step& step : paid.Take(steps, before, now)) due.push_back({int(step.need), int(step.group)});
  return due;
}

constexpr int all = 1000;  // points that reach every step

// The player is paid at 30 points. Then the table changes: some is due at once, the rest when all is reached.
TEST(Paid, EachStepOnceWhateverBecomesOfTheTable) {
  // Rewards count as well as thresholds. In "one moves up" reward 2 was paid at 20, so reaching 50
  // gives nothing. In "two swap rewards" 1 was paid at 10, so {40, 1} gives nothing, and {10, 2}
  // is due only once the points rise again.
  const struct {
    const char* change;
    Steps before, after, atOnce, later;
  } changes[] = {
      {"none", {{10, 1}, {20, 2}, {40, 3}}, {{10, 1}, {20, 2}, {40, 3}}, {}, {{40, 3}}},
      {"a new row below", {{10, 1}, {40, 3}}, {{10, 1}, {20, 2}, {40, 3}}, {{20, 2}}, {{40, 3}}},
      {"a new row with a known reward", {{10, 1}, {20, 2}}, {{5, 1}, {10, 1}, {20, 2}}, {{5, 1}}, {}},
      {"another order", {{20, 2}, {10, 1}, {40, 3}}, {{40, 3}, {10, 1}, {20, 2}}, {}, {{40, 3}}},
      {"one moves up", {{10, 1}, {20, 2}}, {{10, 1}, {50, 2}}, {}, {}},
      {"one moves down", {{10, 1}, {50, 2}}, {{10, 1}, {20, 2}}, {{20, 2}}, {}},
      {"all move up", {{10, 1}, {20, 1}, {30, 2}}, {{12, 1}, {24, 1}, {36, 2}}, {}, {}},
      {"all give something else", {{10, 1}, {20, 2}, {40, 3}}, {{10, 4}, {20, 5}, {40, 6}}, {}, {{40, 6}}},
      {"two swap rewards", {{10, 1}, {40, 2}}, {{10, 2}, {40, 1}}, {}, {{10, 2}}},
      {"a row goes, and the next gives the same", {{10, 1}, {20, 2}, {40, 1}}, {{20, 2}, {40, 1}}, {}, {}},
      {"a row goes", {{10, 1}, {20, 2}, {40, 3}}, {{20, 2}, {40, 3}}, {}, {{40, 3}}},
      {"a row loses its reward", {{10, 1}, {40, 2}}, {{10, 0}, {40, 2}}, {}, {{40, 2}}},
  };
  for (const auto& [change, before, after, atOnce, later] : changes) {
    SCOPED_TRACE(change);
    Paid paid;
    // This call only fills the record, so its result is dropped. A step is reached when the points
    // equal its need: in "all move up" the row at 30 is paid here, and 36 gives nothing later.
    Take(paid, before, 0, 30);
    EXPECT_EQ(Take(paid, after, 30, 30), atOnce);
    EXPECT_EQ(Take(paid, after, 30, all), later);
    EXPECT_EQ(Take(paid, after, all, all), Steps());
  }
}

// A build without this record saves only how far it has paid. Players can go back to it for a while.
TEST(Paid, NothingAgainThatAnOlderBuildHasPaid) {
  const Steps table{{10, 1}, {20, 2}, {30, 3}, {40, 4}};
  Paid paid;
  EXPECT_EQ(Take(paid, table, 20, 30), Steps({{30, 3}})) << "it has paid up to 20";
  // The record itself goes up to 30, but before is now 40, so the row at 40 counts as paid too.
  EXPECT_EQ(Take(paid, table, 40, 50), Steps()) << "it has paid the next one since";
  EXPECT_EQ(Take(paid, {{10, 1}, {15, 5}, {20, 2}}, 40, 50), Steps({{15, 5}})) << "this is new to both";
}

class NewStepsTest : public ServerTest {
 protected:
  // The base class has already started a server with its players in memory. Update restarts the
  // server, so the players must be in a file, and uid is taken again from the new server.
  NewStepsTest() {
    Start(PlayersFile());
    uid = server->AddPreparedPlayer("ハル", "phone");
  }

  // Restarts with further rows, and with a rank of the sage league that begins at fewer points.
  void Update(const std::vector<std::pair<size_t, Z8MasterData::Row>>& rows) {
    StartChanged(PlayersFile(), [&](Sheets& sheets) {
      for (const auto& [sheet, row] : rows) sheets.at(sheet).push_back(row);
      // The player gains 120 points below, so a rank that begins at 110 is reached without a
      // further point.
      sheets.at(210).at(2).at(2) = "110";
    });
  }
  std::map<std::string, int> Presents() {  // how many, by title
    std::map<std::string, int> counts;
    for (const Present& present : State<PresentBox>().presents) ++counts[present.title];
    return counts;
  }
  void Visit() {
    for (const char* path : {"game/title", "game/login", "game/home", "game/cookingInfo", "game/aF2025Info"})
      Ask(path, R"({"finish_ikusei_tutorial_flag":true})");
  }
};

TEST_F(NewStepsTest, ArePaidToWhoeverHasReachedThem) {
  server->TurnOnEvents("vote");
  Arrange([](Call& call) { call.State<AprilSeason>().year = 2025; });
  Visit();
  Ask("game/eventVoteSelect", R"({"team_no":2})");
  Arrange([](Call& call) {
    AddEventPoints(call, 1000);
    call.Grant(ItemID(15000), 1);  // of the collection
    GainLove(call, CharaId(3), 5000);
    GainSagePoints(call, 120, 0);
  });
  Ask("game/eventVotePut");
  Ask("game/aF2025Blog", R"({"blog_id":1202,"like_blog_flag":false,"like_blog_comment_ids":[],"cost_item_count":60})");
  for (int beginner = 0; beginner < 3; ++beginner)
    server->Arrange(uid, FindEndpoint("walk/welcomeBeginner")->rule, Json::Object({{"type", 1}}));
  Pass(TimeSpan::FromDays(2));
  Visit();

  std::string vote;
  Arrange([&](Call& call) { vote = std::to_string(int(RequireEvent(call, EventType::vote).id)); });
  Update({{351, {vote, "1", "50", "5", "", ""}},
          {353, {vote, "1", "7", "5"}},
          {336, {"1", "1", "2", "5"}},
          {226, {"5", "1", "20", "5", ""}},
          {65, {"3", "3", "1", "5", "", "", "", ""}},
          {185, {"10", "1", "3", "50000", "5"}}});
  const std::map<std::string, int> before = Presents();
  Pass(TimeSpan::FromDays(1));
  Visit();
  std::map<std::string, int> now = Presents();
  for (const char* title :
       {"イベントポイント50の報酬です", "投票7枚の報酬です", "招待キャンペーンの報酬です", "ファンクラブからのお礼",
        "テオの親愛度が3になりました", "みんなで集めた報酬です", "賢者リーグランク3到達報酬"})
    EXPECT_GT(now[title], ValueAt(before, title)) << title;
  Ask("game/login");
  Visit();
  // No time has passed since the last visit, so equal counts show that the new rows were not paid
  // twice.
  EXPECT_EQ(Presents(), now);
}

}  // namespace
