// The April game of 2026 on its screens: what of a game reaches the server, and what the player is told of it.
#include "engine/draw/image.h"
#include "engine/draw/renderer.h"
#include "minigames/af2026/play/main_game_manager.h"
#include "resources/resource_manager.h"
#include "server/april/season.h"
#include "server/endpoint.h"
#include "server/game_server.h"
#include "tests/story/story_game.h"
#include "tests/util/player_test.h"
#include "util/storage/settings.h"

namespace {

class JewelsScreenTest : public PlayerTest, public StoryGame {
 protected:
  JewelsScreenTest() {
    // The checks look at objects and texts, so nothing has to be painted.
    world.renderer->paintsNothing = true;
    // The season is set before the splash begins, so that the title already offers this game.
    Arrange([](Server::Call& call) { call.State<Server::AprilSeason>().year = 2026; });
    // Marking both helps as shown keeps them from opening over the buttons that the tests tap.
    for (const char* help : {"af2026_force_help_top_showed", "af2026_force_help_maingame_showed"})
      Util::SaveInt(help, 1);
    StartGlobalTask(GameInitializer::Begin("Splash"));
    player.DismissUntil({"AfTitleButton(Clone)"}, [] {});
    player.Tap({"AfTitleButton(Clone)"});
    Begin();
  }

  void Arrange(const std::function<void(Server::Call&)>& rule) { servers.Game().Arrange(uid, rule); }
  void Begin() {
    player.Tap({"Top/Start"});
    AwaitStart();
  }
  void AwaitStart() {
    Await("the start", [this] {
      // The manager is looked up again at each try, because another game may come with another
      // manager.
      main = World::Current().Find<AF2026::MainGameManager>();
      return main && main->HasStarted() && main->CanUseCrane();
    });
  }
  AF2026::JewelGame& Game() { return main->Game(); }

  void MergeTwoOf(int kind) {
    const float radius = Game().Tables().Jewel.GetJewelInfo(kind)->radius;
    // Each lies one radius from the middle, so the two just touch and can merge at once.
    for (const float side : {-radius, radius}) Game().pot.Drop(kind, {side, -200}, 100);
  }

  // With jewels of the largest kind, which don't merge.
  void Overfill() {
    // The wait between the drops lets each jewel fall before the next one comes, on the other
    // side.
    for (int i = 0; i < 7; ++i, player.Wait(0.8)) Game().pot.Drop(11, {i % 2 ? 90.f : -90.f, 300}, 100);
    player.See({"おしまい！", true});
  }

  // It runs the endpoint's own rule, so the test reads the records as the server would report
  // them.
  Json Records() { return servers.Game().Arrange(uid, Server::FindEndpoint("game/aF2026Info")->rule); }

  Ref<AF2026::MainGameManager> main;
};

TEST_F(JewelsScreenTest, AStickAndTheHighestRankAreTold) {
  // Two of kind 10 make one of the largest kind, which counts as a stick.
  MergeTwoOf(10);
  Await("the stick", [this] { return Game().StickCount() == 1; });
  Game().UpdateScore(60'000);
  Manager::ResourceManager::Instance()->UnloadSceneResources();  // as when the sound output is lost
  Overfill();
  // The titles come one after another, and each has to be closed before the result can be used.
  for (int titles = 3; titles > 0; --titles) {
    player.See({"称号を獲得！", true});
    player.Tap({"Titles/Frame/Close"});
  }
  player.See({"Frame/Again"});
  player.See({"魔法のステッキを1本作成した！", true});
  player.See({"Frame/High"});
  // The icon must have its sprite even though the scene's resources were unloaded during the game.
  EXPECT_TRUE(main->object.Find("Result/Frame/Voice/Icon")->Get<Image>()->GetSprite());
  player.Tap({"Frame/Again"});
  AwaitStart();
  EXPECT_EQ(Game().NowScore(), 0);
  Overfill();
  player.See({"Frame/Again"});
  // The second game ends below the first one's score, so no new record may be shown. The total of
  // one stick shows that the first game was counted once.
  player.Miss({"Frame/High"});
  EXPECT_EQ(Records().Int("total_stick_count"), 1);
  EXPECT_GE(Records().Int("high_score"), 60'000);
}

TEST_F(JewelsScreenTest, AGameGivenUpWhileJewelsMergeIsNotReported) {
  player.Tap({"Main/Leave"});
  player.Tap({"Frame/Yes"});
  // Jewels go on merging for half a second after the player has left, and none of it may reach the
  // records or the next game.
  for (int i = 0; i < 10; ++i, player.Wait(0.05)) MergeTwoOf(1);
  Begin();
  EXPECT_FALSE(Records().Has("previous_char_id")) << "nothing was played to its end";
  EXPECT_EQ(Game().NowScore(), 0);
  EXPECT_TRUE(Game().pot.Jewels().empty());
}

}  // namespace
