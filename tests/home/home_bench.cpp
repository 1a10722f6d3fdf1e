/*
 * Measures how long Home takes to open, then the cost of two screens, Home's own and a room in the
 * wizard house. One RunningHome serves both, so the order counts: the room is reached from the
 * state that Home has left.
 */
#include "framework/controls/z8_button.h"
#include "room/magicalhouse/house.h"
#include "room/map/wizard_map_manager.h"
#include "room/wizard_room/room_controller.h"
#include "shell/home_main_game_screen.h"
#include "tests/bench/bench.h"
#include "tests/bench/screen.h"
#include "tests/home/running_home.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"

using namespace Manager;

namespace {

const Bench screens("screens", [] {
  BenchScreen screen;
  RunningHome home;
  Measure("open-home", 1, [&] { home.Open(); }, 5);  // with its request, and without drawing
  RunningHome::Pass(2);
  HomeSceneController::Instance()->home_screen->TapCharaSerifu();
  screen.Measure("screen-home");

  Manager::Store().mahousha_info->tutorial_status = Manager::MagicalHouseTutorial::Finish;
  Manager::Store().homeScreenDisplayInfo->SetMagicalHouseStatus(House::ScreenStatus::MagicalHouseMap);
  Util::SaveDictValue(Util::PPKeys::WizardRoom_charaSizeDict, Manager::CharaId(4), 1.f);  // zoomed in
  Manager::SceneManager::Instance()->LoadScene("WizardRoomMap");
  // Loading takes some frames, and the manager is dereferenced below, so it has to exist first.
  RunningHome::StepUntil([&] { return screen.world.Find<WizardMapManager>(); });
  RunningHome::Pass(3);
  Object& map = screen.world.Find<WizardMapManager>()->object;
  // The click is raised on the button itself, without a touch at its place on the screen.
  map.Find("Zoom/Floor/Room4")->Get<Z8Button>()->OnClick.Raise();
  RunningHome::StepUntil([&] { return screen.world.Find<RoomController>(); });
  RunningHome::Pass(2);
  screen.Measure("screen-room");
});

}  // namespace
