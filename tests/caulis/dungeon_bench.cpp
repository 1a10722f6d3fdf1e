// Frames of the map of an ordeal room, with its party.
#include "tests/bench/bench.h"
#include "tests/bench/screen.h"
#include "tests/caulis/tower_game.h"

namespace {

const Bench screens("screens", [] {
  BenchScreen screen;
  TowerGame game;
  game.EnterTower();
  game.OpenRoom();
  game.player.See({"Room4-4"});
  game.player.Wait(5);
  screen.Measure("screen-dungeon");
});

}  // namespace
