#include <unistd.h>

#include "engine/draw/renderer.h"
#include "home/main/home_main_game_screen.h"
#include "tests/bench/bench.h"
#include "tests/engine/bare_quads.h"
#include "tests/framework/network_picture.h"
#include "tests/home/running_home.h"
#include "util/files.h"

namespace {

const Bench screens("screens", [] {
  const std::string folder = "/tmp/screens-bench-" + std::to_string(getpid());
  Util::SetDataPath(folder);
  Util::InitializeUtilFlag(Util::ServerEnvironment::Test1);
  World world;
  world.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1280));
  BareQuads bare(NetworkPicture("bg_harbour_1")->texture);
  Measure("bare-screen", 1, [&] { bare.Draw(1, [](int, Quad& quad) { quad = MakeQuad({-360, -640, 720, 1280}); }); });

  RunningHome home;
  world.renderer->isResting = true;
  Measure("open-home", 1, [&] { home.Open(); }, 5);  // with its request, and without drawing
  RunningHome::Pass(2);
  world.renderer->isResting = false;
  HomeSceneController::Instance()->home_screen->TapCharaSerifu();
  Measure("screen-home", 1, [&] { world.Step(1.0 / 60); });
  (void)Files::Delete(folder);
});

}  // namespace
