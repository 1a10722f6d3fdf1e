/*
 * Sends story requests to the test server and checks both the replies and what the server keeps:
 * which stories are open, which presents have come and how many keys are left. Arrange changes the
 * player directly, Ask returns a whole reply, and StatusOf just its status, where 0 means success
 * and the refusals expect anything else. News of opened stories travels in the "story" and
 * "scenario_status" parts of a reply, so some tests send a plain favourites request merely to
 * fetch it.
 */
#include "server/stories/stories.h"

#include "server/items/rewards.h"
#include "tests/server/server_test.h"

namespace {

using StoriesTest = ServerTest;

TEST_F(StoriesTest, AReadingIsPaidOnceAndOnlyWhenUnlocked) {
  const size_t before = State<Server::PresentBox>().presents.size();
  // Both readings get a full reply, but the count after the loop leaves room for one payment:
  // three presents in all, not six.
  for (int i = 0; i < 2; ++i) {
    const Json reply = Ask("game/scenarioRead", R"({"type":1,"id":4})");
    EXPECT_TRUE(reply.Has("share_reward_received_part_ids"));
    EXPECT_FALSE(reply["scenario_status"]["main"]["unread_ids"].Write().starts_with("[4"));
  }
  EXPECT_EQ(State<Server::PresentBox>().presents.size(), before + 3)
      << "for the story, and two for its chapter's stamp";
  EXPECT_NE(StatusOf("game/scenarioRead", R"({"type":1,"id":9999})"), 0);
  EXPECT_NE(StatusOf("game/scenarioRead", R"({"type":2,"id":9999})"), 0);
  for (const char* locked : {R"({"type":9,"id":1})", R"({"type":12,"id":11211})"})
    EXPECT_NE(StatusOf("game/scenarioRead", locked), 0) << "a beast's talk and a duo's dialogue: " << locked;
}

TEST_F(StoriesTest, UnknownOnesAreNeitherReadNorMarked) {
  // Each type is tried with a number that no story has, both for reading and for marking as a
  // favourite.
  for (int type = 1; type <= 14; ++type) {
    const std::string story = fmt::format(R"({{"type":{},"id":987654}})", type);
    EXPECT_NE(StatusOf("game/scenarioRead", story), 0) << story;
    EXPECT_NE(StatusOf("game/scenarioFavorites", fmt::format(R"({{"scenarios_to_add":[{}]}})", story)), 0) << story;
  }
}

TEST_F(StoriesTest, ANewRankAnnouncesTheStoriesThatItOpens) {
  const Json reply = Arrange([](Server::Call& call) { call.Grant({Manager::RewardType::exp, 0, 80}); });
  EXPECT_EQ(reply["story"].Write(), R"({"main":[5]})");
}

TEST_F(StoriesTest, WhatACallOpensIsToldByItsReply) {
  using namespace Manager;
  const auto ofCards = [&] { return State<Server::Stories>().unlocked[StoryType::Kyara].size(); };
  // Home comes before the count, so that whatever it opens is not taken for the card's doing.
  Home();
  const size_t before = ofCards();
  Arrange([](Server::Call& call) { SendPresent(call, RewardInfo{RewardType::partnerKyara, 43, 1}, "カード"); });
  const Json reply = Ask("game/presentReceive");
  EXPECT_GT(ofCards(), before);
  // The reply lists all open card stories and not just the new ones, so its length equals that of
  // the stored set.
  EXPECT_EQ(reply["scenario_status"]["card"]["unlocked_ids"].Items().size(), ofCards());
  EXPECT_FALSE(Ask("game/scenarioFavorites").Has("scenario_status")) << "it is known by now";
}

TEST_F(StoriesTest, KeysOpenAChapterAsFarAsTheyLastAndAreTakenOnce) {
  const Manager::ItemID key{16};
  // Six keys: 1011 takes 1, which leaves 5. The chapter's next two take 2 each, which leaves 1,
  // too few for the last one at 3.
  Arrange([&](Server::Call& call) { call.State<Server::Items>().counts[key] = 6; });
  Ask("game/scenarioUnlock", R"({"type":4,"scenario_id":1011})");
  EXPECT_NE(StatusOf("game/scenarioUnlock", R"({"type":4,"scenario_id":1011})"), 0);
  const Json reply = Ask("game/scenarioUnlock", R"({"type":4,"chapter_id":1})");  // the others cost 2, 2 and 3
  EXPECT_EQ(reply["scenario_status"]["event"]["unlocked_ids"].Write(), "[1011,1012,1013]");
  // Refused requests take nothing, so the one key is still there at the end.
  EXPECT_NE(StatusOf("game/scenarioUnlock", R"({"type":4,"chapter_id":1})"), 0);
  EXPECT_NE(StatusOf("game/scenarioUnlock", R"({"type":1,"scenario_id":5})"), 0);
  EXPECT_EQ(State<Server::Items>().Count(key), 1);
}

TEST_F(StoriesTest, ACampaignLendsStoriesUnpaidUntilItEnds) {
  constexpr auto story = R"({"type":4,"id":1041})";
  server->SetNow({2027, 8, 12});
  const size_t presents = State<Server::PresentBox>().presents.size();
  EXPECT_TRUE(Ask("game/checkScenarioRead", story).Bool("ok"));
  // A lent event story can be read, but it does not join the open ones and brings no present.
  EXPECT_EQ(Ask("game/scenarioRead", story)["scenario_status"]["event"]["unlocked_ids"].Write(), "[]");
  EXPECT_EQ(State<Server::PresentBox>().presents.size(), presents);
  server->SetNow({2027, 8, 18});
  EXPECT_FALSE(Ask("game/checkScenarioRead", story).Bool("ok"));
  EXPECT_EQ(Ask("game/scenarioRead", story)["scenario_status"]["event"]["unlocked_ids"].Write(), "[]")
      << "it was being read when the campaign ended";
  EXPECT_EQ(State<Server::PresentBox>().presents.size(), presents);
}

TEST_F(StoriesTest, ALentMainStoryStaysOnceItIsRead) {
  server->SetNow({2027, 7, 2});
  Ask("game/scenarioRead", R"({"type":1,"id":5})");
  // By now the story would be closed again if reading it had not added it to the player's own.
  Pass(TimeSpan::FromDays(30));
  EXPECT_EQ(User()["scenario_status"]["main"]["unlocked_ids"].Write(), "[1,2,3,4,5]");
}

TEST_F(StoriesTest, ExperienceCountsForAGroupFromWhenItIsTheNext) {
  const auto gain = [&](int exp) {
    Arrange([&](Server::Call& call) { call.Grant({Manager::RewardType::exp, 0, exp}); });
  };
  // None of these 50,000 points count for the group of story 15: after 1199 more the reply says
  // 1199, and the 1200th opens 15 and 16.
  gain(50'000);
  EXPECT_FALSE(State<Server::Stories>().unlocked[Manager::StoryType::MainStory].contains(15));
  gain(1199);
  EXPECT_EQ(User()["main_scenario_exp"].Write(), R"([{"key_exp_id":1,"user_exp":1199}])");
  gain(1);
  EXPECT_EQ(Ask("game/scenarioFavorites")["story"].Write(), R"({"main":[15,16]})");
}

TEST_F(StoriesTest, APartsStampWaitsForANewChapter) {
  // Both stamps are earned at once, yet the rally tells of 301 alone.
  Arrange([](Server::Call& call) { call.Edit("stamps/earned", Json::Parse("[301,303]").value()); });
  EXPECT_EQ(Ask("game/stampRally")["info"].Write(), "[301]");
}

TEST_F(StoriesTest, FavouritesKeepTheirOrder) {
  // Story 1 is added a second time below and must stay a single entry, while 2 goes and the others
  // keep their order.
  Ask("game/scenarioFavorites", R"({"scenarios_to_add":[{"type":1,"id":2},{"type":2,"id":11},{"type":1,"id":1}]})");
  Ask("game/scenarioFavorites",
      R"({"scenarios_to_add":[{"type":1,"id":1}],"scenarios_to_delete":[{"type":1,"id":2}]})");
  EXPECT_EQ(Ask("game/scenarioFavorites", "")["scenario_favorites"].Write(),
            R"([{"type":2,"id":11},{"type":1,"id":1}])");
}

}  // namespace
