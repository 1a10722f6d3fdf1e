#include <unistd.h>

#include "engine/draw/renderer.h"
#include "tests/bench/bench.h"
#include "tests/gacha/running_show.h"
#include "util/files.h"

namespace {

// Each of an SSR's big moments is measured for half a second; the heaviest, its voice line, stands for the screen.
const Bench screens("screens", [] {
  const std::string folder = "/tmp/draw-bench-" + std::to_string(getpid());
  Util::SetDataPath(folder);
  Util::InitializeUtilFlag(Util::ServerEnvironment::Test1);
  World world;
  world.renderer->ShowIn(std::make_shared<RenderTexture>(720, 1280));
  const auto measure = [&](std::string_view name, double after) {
    RunningShow::Pass(after);
    world.renderer->isResting = false;
    Measure(name, 1, [&] { world.Step(1.0 / 60); }, 30);
    world.renderer->isResting = true;
  };

  world.renderer->isResting = true;
  RunningShow show;
  show.Begin({{53, true}}).plan.promotions = {GachaShow::Promotion::Normal};
  show.SkipElevator();
  show.AwaitPart("Set/Rarity");
  measure("screen-draw-crystal", 0.6);
  show.AwaitPart("Set/Voice");
  measure("screen-draw", 0.8);
  show.AwaitPart("Top/Skip", false);
  show.AwaitPart("Top/Skip");
  measure("screen-draw-reveal", 0.2);
  (void)Files::Delete(folder);
});

}  // namespace
