#include "tests/bench/bench.h"
#include "tests/bench/screen.h"
#include "tests/forging/running_battle.h"

namespace {

// The heaviest moment of a replay is a skill's cut-in over a party full of marks.
const Bench screens("screens", [] {
  BenchScreen screen;
  RunningBattle battle;
  battle.Begin();
  RunningBattle::Pass(8);
  screen.Measure("screen-forging-fight", 30);
  RunningBattle::StepUntil([] { return World::Current().Find<Forging::SkillCutIn>() != nullptr; });
  RunningBattle::Pass(1.5);
  screen.Measure("screen-forging", 30);
});

}  // namespace
