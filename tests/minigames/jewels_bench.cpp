// Frames of the April game of 2026 with a full pot.
#include "boot/splash/game_initializer.h"
#include "minigames/af2026/play/main_game_manager.h"
#include "server/april/season.h"
#include "tests/bench/bench.h"
#include "tests/bench/screen.h"
#include "tests/story/story_game.h"

namespace {

// It goes through the title and top screens as a player would, then fills the running game's pot
// directly and measures the frames.
const Bench screens("screens", [] {
  BenchScreen screen;
  StoryGame game;
  game.servers.Game().Arrange(game.uid, [](Server::Call& call) { call.State<Server::AprilSeason>().year = 2026; });
  StartGlobalTask(GameInitializer::Begin("Splash"));
  game.player.DismissUntil({"AfTitleButton(Clone)"}, [] {});
  game.player.Tap({"AfTitleButton(Clone)"});
  game.player.DismissUntil({"Top/Start"}, [] {});
  game.player.Tap({"Top/Start"});
  game.player.DismissUntil({"Main/Leave"}, [] {});
  game.player.Wait(3);
  auto& pot = World::Current().Find<AF2026::MainGameManager>()->Game().pot;
  for (int i = 0; i < 70; ++i) {
    // The kinds run from 1 to 9 and differ from one drop to the next. Each jewel starts 60 higher,
    // so those dropped together don't begin inside each other.
    pot.Drop(1 + i * 7 % 9, {float(i * 97 % 400 - 200), 500.f + 60 * float(i)}, 100);
    if (i % 8 == 0) game.player.Wait(0.3);
  }
  game.player.Wait(1);
  screen.Measure("screen-pot");
});

}  // namespace
