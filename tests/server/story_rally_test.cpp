/*
 * Walks the courses of the story rally by sending the reports that a client would send, and checks
 * rewards, refusals and what the server remembers. A Walk holds the contents of one report; WalkOf
 * fills it from the server's own master tables, so the tests follow the real maps. Report lets a
 * minute pass before it sends a walk, and StatusOfWalk sends it at once. The number of plays must
 * go up by one with each accepted walk of a course, which is why the tests count along. The last
 * test needs no server and calls the bonus rules directly.
 */
#include "data/events/event_info.h"
#include "data/events/story_rally/dining_hall_tables.h"
#include "events/story_rally/walk/rally_map.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"
#include "tests/server/server_test.h"

using Manager::ItemID;
using Server::Call;
using namespace StoryRally;

namespace {

const ItemID hunger{16000}, stamps{16001};

// The contents of one report. The defaults describe a first play; course and companion have to be
// set for a walk that the server accepts.
struct Walk {
  int course = 0, plays = 1, companion = 0, epilogue = 0, peek = -1;
  std::vector<int> forks, teas;

  std::string Body() const {
    Json body = Json::Object({{"course_id", course},
                              {"play_count", plays},
                              {"effective_select_id", companion},
                              {"read_epilogue_id", epilogue}});
    // Optional parts are left out altogether when unset, rather than sent as -1 or as empty lists.
    if (peek != -1) body.Set("read_peek_id", peek);
    if (!forks.empty()) body.Set("read_select_scenario_ids", forks);
    if (!teas.empty()) body.Set("minigame_result_ids", teas);
    return body.Write();
  }
};

class StoryRallyServerTest : public ServerTest {
 protected:
  // The event is turned on before the first visit home, so that this visit already finds it
  // running.
  StoryRallyServerTest() {
    server->TurnOnEvents("rally");
    Home();
  }
  int Held(ItemID item) { return State<Server::Items>().Count(item); }
  Json Info() { return Ask("game/eventStoryRallyInfo"); }
  // The minute matters: a walk reported right after an accepted one is refused as too fast.
  Json Report(const Walk& walk) {
    Pass(TimeSpan::FromMinutes(1));
    return Ask("game/eventStoryRallyTurnClear", walk.Body());
  }
  int StatusOfWalk(const Walk& walk) { return StatusOf("game/eventStoryRallyTurnClear", walk.Body()); }

  // The best tea at each place, and the fork's square of this number.
  Walk WalkOf(int course, int plays, int companion, size_t choice) {
    Walk walk{.course = course, .plays = plays, .companion = companion};
    // The master tables are within reach only inside a server call, so the whole walk is put
    // together in there.
    Arrange([&](Call& call) {
      const MapTables tables{call.Master<Manager::EventStoryRallyGroupDetailTable>(),
                             call.Master<Manager::EventStoryRallyCourseDetailTable>(),
                             call.Master<EventStoryRallyScenarioTable>()};
      Map map = SetsOf(tables, course, companion);
      // The last set of the map holds the epilogue. It is noted and then removed, so that the loop
      // meets only the squares on the way.
      walk.epilogue = map.back().infos.front().scenarioId;
      map.pop_back();
      for (const MapOrderInfo& set : map) {
        // The remainder keeps the index valid for sets of any size: with choice 1, a set of one
        // square gives square 0, and a fork of two gives square 1.
        const MapInfo& square = set.infos.at(choice % set.infos.size());
        // A tea square counts as a tea even within a fork, and then no fork is noted for it.
        if (square.playType == SquareType::MiniGame)
          walk.teas.push_back(1);
        else if (set.IsFork())
          walk.forks.push_back(square.scenarioId);
      }
    });
    return walk;
  }
};

// So that nobody meets a square that leads nowhere: each course, companion and fork in turn.
TEST_F(StoryRallyServerTest, EveryWayCanBeWalkedAndBringsItsTreasure) {
  // The second course of each group has to be opened, which is refused without stamps.
  Arrange([](Call& call) { call.Grant(stamps, 100); });
  Pass(TimeSpan::FromDays(1));  // the last two countries open
  for (int group = 1; group <= 5; ++group) {
    std::vector<int> companions;
    int trueEpilogue = 0;
    Arrange([&](Call& call) {
      const auto& info = *call.Master<Manager::EventStoryRallyGroupTable>().GetInfoByGroupId(group);
      companions = info.effectiveSelectIds;
      trueEpilogue = info.courseTrueEpilogueId;
    });
    // Group 3, for example, has the courses 301 and 302.
    for (const int course : {100 * group + 1, 100 * group + 2}) {
      if (course % 100 == 2) Ask("game/eventStoryRallyCourseOpen", fmt::format(R"({{"course_id":{}}})", course));
      // Plays are counted for each course on its own, so the second course starts again at 1.
      int plays = 0;
      for (const int companion : companions)
        for (const size_t choice : {0, 1}) {
          const Json reply = Report(WalkOf(course, ++plays, companion, choice));
          EXPECT_EQ(reply.Has("first_story_group_reward"), course % 100 == 1 && plays == 1);
          EXPECT_EQ(reply.Has("first_course_reward"), plays == 1);
          EXPECT_EQ(reply.Has("first_all_course_clear_flag"), course % 100 == 2 && plays == 1);
          // The companion's reward comes with the first walk together, and not again for the other
          // fork or on the second course.
          EXPECT_EQ(reply.Has("first_effective_select_reward"), course % 100 == 1 && choice == 0);
        }
    }
    // Three companions with two forks each make six walks of the first course, so this is the
    // seventh. It differs from the first by its epilogue, after which the treasure is there.
    Walk last = WalkOf(100 * group + 1, 7, companions[0], 0);
    last.epilogue = trueEpilogue;
    Report(last);
    EXPECT_EQ(Held(ItemID(16010 + group)), 1);
    EXPECT_NE(StatusOfWalk(WalkOf(last.course, 8, companions[0], 0)), 0) << "nobody walks so fast";
  }
}

TEST_F(StoryRallyServerTest, TeaRaisesTheRewardAndARepeatedReportPaysOnce) {
  Walk walk = WalkOf(101, 1, 1, 0);
  // The peek comes from what the server itself offers as readable; its being read is checked
  // further down.
  walk.peek = Info()["unlocked_course_info"].Items().at(0)["readable_peek_ids"].Items().at(0).Int();
  const int before = Held(hunger);
  // The server handles the first report, but its reply gets lost. The client then repeats the same
  // walk with the same play count, and must be told what it missed.
  server->AnswerBadly({.path = "game/eventStoryRallyTurnClear", .isLost = true});
  Try("game/eventStoryRallyTurnClear", walk.Body());
  const Json reply = Report(walk);
  EXPECT_EQ(reply["course_reward"].Items().at(0).Int("count"), 150);
  EXPECT_EQ(reply.Int("food_id"), 3);
  EXPECT_EQ(reply.Int("get_event_pt"), 500);
  EXPECT_EQ(Report(walk).Int("food_id"), 3) << "after a restart of the client";
  // Three reports of the same walk have gone out, and hunger went up once: by the course's 150 and
  // another 50.
  EXPECT_EQ(Held(hunger), before + 150 + 50);
  EXPECT_TRUE(State<Server::Stories>().read[Manager::StoryType::StoryRally].contains(walk.peek));

  EXPECT_EQ(StatusOf("game/eventStoryRallyCooking", R"({"character_id":7,"food_id":3})"), 0);
  // The dish costs 40, so 160 of the 200 are left.
  EXPECT_EQ(Held(hunger), before + 200 - 40);
  EXPECT_NE(StatusOf("game/eventStoryRallyCooking", R"({"character_id":7,"food_id":4})"), 0)
      << "nobody knows the recipe";
  EXPECT_NE(StatusOf("game/eventStoryRallyCooking", R"({"character_id":22,"food_id":3})"), 0);

  // The braces are doubled because the text goes through fmt::format, and fmt::runtime is needed
  // because it is no compile-time constant.
  const std::string comment = R"({{"comments":[{{"food_id":3,"select_area_no":1,"comment_id":{}}}]}})";
  int phrase = 0;
  Arrange([&](Call& call) {
    phrase = call.Master<Manager::EventStoryRallyFoodCommentTable>().GetOptions(3, 1).at(1).comment_id;
  });
  EXPECT_EQ(StatusOf("game/eventStoryRallySageBookSelect", fmt::format(fmt::runtime(comment), phrase)), 0);
  EXPECT_NE(StatusOf("game/eventStoryRallySageBookSelect", fmt::format(fmt::runtime(comment), 9999)), 0);
  Pass(TimeSpan::FromDays(10));
  const Json book = Ask("game/eventStoryRallySageBookInfo", R"({"event_id":108})");
  EXPECT_EQ(book["cooking_info"].Int("top_cooking_character_id"), 7);
  // The dishes are listed from 1, so index 2 is dish 3; the key "1" is the select_area_no sent
  // above.
  EXPECT_EQ(book["cooking_info"]["food_info"].Items().at(2)["selected_comments"].Int("1"), phrase);
}

TEST_F(StoryRallyServerTest, RefusesWalksThatCannotBe) {
  const Walk walk = WalkOf(101, 1, 1, 0);
  EXPECT_NE(StatusOf("game/eventStoryRallyCourseOpen", R"({"course_id":102})"), 0) << "no stamps";
  // Changes one copy of a good walk at a time, so that a refusal can be traced to that change.
  const auto with = [&](auto change) {
    Walk changed = walk;
    change(changed);
    return StatusOfWalk(changed);
  };
  EXPECT_NE(with([](Walk& one) { one.course = 102; }), 0) << "locked";
  EXPECT_NE(with([](Walk& one) { one.course = 401, one.companion = 14; }), 0) << "not open yet";
  EXPECT_NE(with([](Walk& one) { one.plays = 2; }), 0);
  EXPECT_NE(with([](Walk& one) { one.companion = 7; }), 0);
  EXPECT_NE(with([](Walk& one) { one.teas = {5}; }), 0);
  // The unchanged walk still counts as the first play, which shows that the refused ones left no
  // trace.
  EXPECT_EQ(StatusOfWalk(walk), 0);
  Pass(TimeSpan::FromDays(4));
  EXPECT_EQ(StatusOf("game/eventStoryRallyInfo"), 10025);
}

// As when the course has changed since the walk began.
TEST_F(StoryRallyServerTest, WhatTheCourseLacksIsLeftOut) {
  Walk walk = WalkOf(101, 1, 1, 0);
  // Neither the epilogue, the peek nor the fork belongs to this course, and it has far fewer than
  // 50 tea squares. The report is accepted all the same, and just the parts that fit are used.
  walk.epilogue = walk.peek = 1;
  walk.forks.push_back(2);
  walk.teas.assign(50, 1);
  const Json reply = Report(walk);
  EXPECT_EQ(reply["course_reward"].Items().at(0).Int("count"), 150) << "for one cup of tea";
  EXPECT_FALSE(reply.Has("food_id"));
  const std::set<int> read = State<Server::Stories>().read[Manager::StoryType::StoryRally];
  EXPECT_TRUE(read.contains(walk.forks[0]));
  EXPECT_FALSE(read.contains(1) || read.contains(2));
}

TEST(StoryRallyRules, BonusesMultiplyAndHalvesLeaveZero) {
  EXPECT_EQ(WithBonus(100, 50), 150);
  // Half of 3 is 1.5, which becomes 2: halves are rounded away from zero.
  EXPECT_EQ(WithBonus(3, -50), 2);
  EXPECT_EQ(MiniGameBonus({}, {}, {StoryRallyMiniGameRank::Success}), 0) << "without a rate";
}

}  // namespace
