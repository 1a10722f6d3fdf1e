#include "tests/bench/bench.h"
#include "tests/bench/screen.h"
#include "tests/gacha/running_show.h"

namespace {

// Each of an SSR's big moments is measured for half a second; the heaviest, its voice line, stands for the screen.
const Bench screens("screens", [] {
  BenchScreen screen;
  const auto measure = [&](std::string_view name, double after) {
    RunningShow::Pass(after);
    screen.Measure(name, 30);
  };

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
});

}  // namespace
