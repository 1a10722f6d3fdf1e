// Frames of the training screen, beside one picture that covers the screen.
#include <unistd.h>

#include "core/log.h"
#include "engine/draw/renderer.h"
#include "tests/bench/bench.h"
#include "tests/engine/bare_quads.h"
#include "tests/framework/network_picture.h"
#include "tests/training/run_game.h"
#include "training/views/touch_manager.h"
#include "util/files.h"

namespace Ikusei {
namespace {

void MeasureScreen(std::string_view name, RunGame& game) {
  game.player.Wait(3);
  World& world = World::Current();
  world.renderer->isResting = false;
  Measure(name, int(RunGame::CountObjects(world.Scene())), [&] { world.Step(1. / 60); });
}

const Bench screens("screens", [] {
  const Log::Listener quiet([](Log::Level, std::string_view) {}, true);
  const std::string folder = fmt::format("/tmp/screen-bench-{}", getpid());
  Util::SetDataPath(folder);
  Util::InitializeUtilFlag(Util::ServerEnvironment::Test1);
  {
    World world;
    world.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1280));
    RunGame game;
    game.GoHome();
    game.StartOnServer(23);
    game.OpenRun();
    game.player.afterFrame = TouchManager::OnClickScreen;
    game.AwaitChoice(1);
    game.player.afterFrame = nullptr;
    MeasureScreen("screen-training", game);
    RunGame::Presenter().OnClickCommuButton();
    MeasureScreen("screen-training-preview", game);

    BareQuads bare(NetworkPicture("bg_harbour_1")->texture);
    Measure("bare-screen", 1, [&] { bare.Draw(1, [](int, Quad& quad) { quad = MakeQuad({-360, -640, 720, 1280}); }); });
  }
  (void)Files::Delete(folder);
});

}  // namespace
}  // namespace Ikusei
