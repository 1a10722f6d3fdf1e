// Frames of the training screen.

#include "tests/bench/bench.h"
#include "tests/bench/screen.h"
#include "tests/training/run_game.h"
#include "training/views/touch_manager.h"

namespace Ikusei {
namespace {

// A click after each frame carries the run through its messages. It is switched off before
// measuring, so that no input disturbs the screen, and the waits let each view settle first.
const Bench screens("screens", [] {
  BenchScreen screen;
  RunGame game;
  game.GoHome();
  game.StartOnServer(23);
  game.OpenRun();
  game.player.afterFrame = TouchManager::OnClickScreen;
  game.AwaitChoice(1);
  game.player.afterFrame = nullptr;
  game.player.Wait(3);
  screen.Measure("screen-training");
  RunGame::Presenter().OnClickCommuButton();
  game.player.Wait(3);
  screen.Measure("screen-training-preview");
});

}  // namespace
}  // namespace Ikusei
