/*
 * Plays both sides of an invitation: a veteran publishes a code, and a beginner searches for it,
 * accepts it and collects the rewards of the tasks that follow. Both players live on one server;
 * the plain requests speak for the beginner, and AsVeteran sends the other's. The steps build on
 * each other, since accepting relies on the search before it and each task on the one before. What
 * the beginner does is then checked in the veteran's counts and home rewards. Further tests cover
 * a veteran without real beginners, and a rank that grows later.
 */
#include "core/text.h"
#include "data/tasks/irai_table.h"
#include "server/tasks/tasks.h"
#include "tests/server/server_test.h"

using namespace Server;

class WelcomeServerTest : public ServerTest {
 protected:
  void Advance(IraiType type) {
    Arrange([type](Call& call) { call.Progress(type, Call::anyValue, 9); });
  }
  int Collect(int no) { return StatusOf("game/taskPresentReceive", fmt::format(R"({{"task_id":70,"no":{}}})", no)); }
  int Search(const std::string& code) {
    return StatusOf("game/welcomeCodeSearch", fmt::format(R"({{"welcome_code":"{}"}})", code));
  }
  // The headers choose the player, so the same server answers as the veteran. The whole answer is
  // returned and a refusal shows in its "status".
  Json AsVeteran(const std::string& path, const std::string& body = "{}") {
    return Json::Parse(server->Answer({path, {{"x-did", "tablet"}, {"x-uid", veteran}}, body}).body).value();
  }

  // The base class is built first, so the server already exists when this second player is added.
  const std::string veteran = server->AddPreparedPlayer("アキ", "tablet");
};

TEST_F(WelcomeServerTest, ABeginnerCountsOnceForTheVeteranWhenAcceptingAndWhenDone) {
  server->Arrange(veteran, [](Call& call) { call.Edit("params/rank", 10); });
  EXPECT_NE(AsVeteran("game/welcomeCodePublish", R"({"recommend_chapter_id":0})").Int("status"), 0);
  const std::string code =
      AsVeteran("game/welcomeCodePublish", R"({"recommend_chapter_id":101})").String("welcome_code");
  const std::string story = R"({"type":4,"id":1012})";

  EXPECT_NE(StatusOf("game/welcomeCodePublish", R"({"recommend_chapter_id":101})"), 0);
  EXPECT_EQ(StatusOf("game/welcomeAccept"), 20026);
  EXPECT_EQ(Search(""), 20025);
  // A code is found in spite of a leading space and small letters.
  EXPECT_EQ(Search(" " + Strings::Lower(code)), 0);
  // The request carries no code: the server has to remember the one found by the search, which is
  // why accepting was refused above.
  Ask("game/welcomeAccept");
  EXPECT_NE(StatusOf("game/welcomeAccept"), 0);

  Advance(IraiType::card_kyoka);  // its task's turn hasn't come
  Ask("game/scenarioRead", story);
  EXPECT_TRUE(User().Bool("welcome_task_present_flag"));
  EXPECT_EQ(Collect(1), 0);
  // The progress made before this task's turn was not saved up, so it has to be made again below.
  EXPECT_NE(Collect(2), 0);
  Advance(IraiType::card_kyoka);
  EXPECT_EQ(Collect(2), 0);
  Advance(IraiType::ikusei);
  EXPECT_EQ(Collect(3), 0);
  EXPECT_NE(Collect(3), 0);
  // The third task is done and collected a second time, and the counts below must still be 1: a
  // beginner completes only once.
  Arrange(
      [](Call& call) { RenewState(call, call.Master<IraiTable>().GetInfo("70#3")) = {}; });  // as though it were new
  Advance(IraiType::ikusei);
  EXPECT_EQ(Collect(3), 0);

  const Json counts = AsVeteran("game/welcomeInfo")["user"];
  EXPECT_EQ(counts.Int("beginner_user_num"), 1);
  EXPECT_EQ(counts.Int("completed_user_num"), 1);
  const auto home = [&] { return AsVeteran("game/home", R"({"finish_ikusei_tutorial_flag":true})")["user"]; };
  // One reward is for accepting and one for completing. The first home answer hands them over, so
  // the second has none.
  EXPECT_EQ(home()["welcome_reward"].Items().size(), 2u);
  EXPECT_FALSE(home().Has("welcome_reward"));
}

TEST_F(WelcomeServerTest, AVeteranWhoPlaysAloneGetsBeginnersUntilTheInvitationsEnd) {
  Arrange([](Call& call) { call.Edit("params/rank", 10); });
  constexpr int lastDay = 364;
  Pass(TimeSpan::FromDays(lastDay - 1));
  Home();
  Ask("game/welcomeCodePublish", R"({"recommend_chapter_id":101})");
  // The code is published on day 363. Day 364, the last, brings one beginner; on day 365 that one
  // completes but nobody joins, and day 366 changes nothing.
  for (const auto& [invited, completed] : {std::pair(1, 0), {1, 1}, {1, 1}}) {
    Pass(TimeSpan::FromDays(1));
    Home();
    const Json counts = Ask("game/welcomeInfo")["user"];
    EXPECT_EQ(counts.Int("beginner_user_num"), invited);
    EXPECT_EQ(counts.Int("completed_user_num"), completed);
  }
}

TEST_F(WelcomeServerTest, ARankThatHasGrownSinceIsNoReasonForTheSide) {
  const auto reason = [&] { return Ask("game/welcomeInfo")["user"].Int("judge_condition"); };
  EXPECT_EQ(reason(), 0);
  Arrange([](Call& call) { call.Edit("params/rank", 15); });
  EXPECT_EQ(reason(), 1);
}
