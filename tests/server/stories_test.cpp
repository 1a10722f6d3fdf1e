#include "server/stories/stories.h"

#include "server/items/rewards.h"
#include "tests/server/server_test.h"

namespace {

using StoriesTest = ServerTest;

TEST_F(StoriesTest, AReadingIsPaidOnceAndOnlyWhenUnlocked) {
  const size_t before = State<Server::PresentBox>().presents.size();
  for (int i = 0; i < 2; ++i) {
    const Json reply = Ask("game/scenarioRead", R"({"type":1,"id":4})");
    EXPECT_TRUE(reply.Has("share_reward_received_part_ids"));
    EXPECT_FALSE(reply["scenario_status"]["main"]["unread_ids"].Write().starts_with("[4"));
  }
  EXPECT_EQ(State<Server::PresentBox>().presents.size(), before + 2) << "for the story, and for its chapter's stamp";
  EXPECT_NE(StatusOf("game/scenarioRead", R"({"type":1,"id":9999})"), 0);
  EXPECT_NE(StatusOf("game/scenarioRead", R"({"type":2,"id":9999})"), 0);
}

TEST_F(StoriesTest, ANewRankAnnouncesTheStoriesThatItOpens) {
  const Json reply = Arrange([](Server::Call& call) { call.Grant({Manager::RewardType::exp, 0, 80}); });
  EXPECT_EQ(reply["story"].Write(), R"({"main":[5,6]})");
}

TEST_F(StoriesTest, FavouritesKeepTheirOrder) {
  Ask("game/scenarioFavorites", R"({"scenarios_to_add":[{"type":1,"id":2},{"type":2,"id":2},{"type":1,"id":1}]})");
  Ask("game/scenarioFavorites",
      R"({"scenarios_to_add":[{"type":1,"id":1}],"scenarios_to_delete":[{"type":1,"id":2}]})");
  EXPECT_EQ(Ask("game/scenarioFavorites", "")["scenario_favorites"].Write(),
            R"([{"type":2,"id":2},{"type":1,"id":1}])");
}

}  // namespace
