// The scene "Mission" as a player sees it: a whole fight, and the same fight skipped at many moments.
#include "engine/draw/visual.h"
#include "engine/particles/particles.h"
#include "engine/time.h"
#include "mission/battle/mission_scene_controller.h"
#include "server/endpoint.h"
#include "server/mission/disasters.h"
#include "tests/story/story_game.h"
#include "tests/util/player_test.h"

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

  static std::string Place(const Object& object) {
    const Vec3 place = object.WorldPosition() * 100;
    return fmt::format("{:.0f},{:.0f}", place.x, place.y);
  }

  // Where the fighters stand, and all pictures and texts that can be seen. Effects and the figures' limbs never rest.
  static void Collect(const Object& object, const std::string& path, std::set<std::string>& seen) {
    if (!object.IsActiveSelf() || dynamic_cast<const Particles*>(object.Get<Visual>())) return;
    if (object.Name() == "MiniKyara") return void(seen.insert(path + " " + Place(object)));
    for (Component* part : object.Components()) {
      const auto* visual = dynamic_cast<const Visual*>(part);
      if (visual && visual->Alpha() * object.InGroups().alpha > 0.01f) seen.insert(path + " " + Place(object));
    }
    for (const Object* child : object.Children()) Collect(*child, path + "/" + child->Name(), seen);
  }
  std::set<std::string> StateAtTheEnd() {
    player.See({"タップして次へ", true});
    player.Wait(2);
    std::set<std::string> seen;
    Collect(World::Current().Find<MissionSceneController>()->object, "", seen);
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
  for (const double seconds : {0.4, 2.2, 6.5, 11.7, 14.6, 18.3, 24.4, 27.8}) {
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
