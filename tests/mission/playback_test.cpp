// The scene "Mission" as a player sees it: a whole fight, and the same fight skipped at many moments.
#include "engine/time.h"
#include "mission/battle/mission_scene_controller.h"
#include "server/endpoint.h"
#include "server/mission/disasters.h"
#include "tests/story/story_game.h"
#include "tests/util/player_test.h"
#include "tests/util/what_is_seen.h"

namespace {

using Mission::MissionSceneController;

class MissionPlaybackTest : public PlayerTest, public StoryGame {
 protected:
  MissionPlaybackTest() {
    servers.Game().Arrange(uid, Server::FindEndpoint("walk/disasterParty")->rule);
    servers.Game().Arrange(uid, [](Server::Call& call) {
      call.State<Server::Disasters>().won[1] = 1;  // so this one may be skipped
      Server::Raise(call, {1});
    });
    GoHome();
    for (const std::string_view button : {"Disaster", "Play", "Fight"}) player.Tap({std::string(button)});
    player.See({"Skip"});
  }

  std::set<std::string> StateAtTheEnd() {
    player.See({"タップして次へ", true});
    player.Wait(2);
    std::set<std::string> seen = SeenBelow(World::Current().Find<MissionSceneController>()->object);
    std::erase_if(seen, [](const std::string& one) { return one.starts_with("/Front/"); });
    return seen;
  }
};

TEST_F(MissionPlaybackTest, ASkipAtAnySecondEndsAsWatchingDoes) {
  player.Tap({"Speed"});
  EXPECT_EQ(Time::Scale(), 1.5f);
  const std::set<std::string> watched = StateAtTheEnd();
  EXPECT_GT(watched.size(), 15u);
  // The shortest battle can be skipped for 29 seconds.
  for (const double seconds : {0.4, 2.2, 6.2, 6.5, 11.7, 14.6, 18.3, 24.4, 27.8}) {
    Manager::SceneManager::Instance()->LoadScene("Mission");
    player.Wait(1);
    player.See({"Skip"});
    player.Tap({"Speed"});
    player.Wait(seconds / 1.5);
    player.Tap({"Skip"});
    EXPECT_EQ(StateAtTheEnd(), watched) << "skipped after " << seconds;
    EXPECT_EQ(Time::Scale(), 1);
  }
}

}  // namespace
