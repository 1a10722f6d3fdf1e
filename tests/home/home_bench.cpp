#include <unistd.h>

#include "engine/draw/renderer.h"
#include "framework/controls/z8_button.h"
#include "home/main/home_main_game_screen.h"
#include "room/magicalhouse/house.h"
#include "room/map/wizard_map_manager.h"
#include "room/wizard_room/room_controller.h"
#include "tests/bench/bench.h"
#include "tests/engine/bare_quads.h"
#include "tests/framework/network_picture.h"
#include "tests/home/running_home.h"
#include "util/files.h"
#include "util/pp_keys.h"
#include "util/stored_collections.h"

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

  Manager::DataManager::Instance()->mahousha_info->tutorial_status = Manager::MagicalHouseTutorial::Finish;
  Manager::DataManager::Instance()->homeScreenDisplayInfo->SetMagicalHouseStatus(House::ScreenStatus::MagicalHouseMap);
  Util::SaveDictValue(Util::PPKeys::WizardRoom_charaSizeDict, Manager::CharaId(4), 1.f);  // zoomed in
  Manager::SceneManager::Instance()->LoadScene("WizardRoomMap");
  RunningHome::Pass(3);
  Object& map = world.Find<WizardMapManager>()->object;
  map.Find("Zoom/Floor/Room4")->Get<Z8Button>()->OnClick.Raise();
  RunningHome::Pass(2);
  if (!world.Find<RoomController>()) throw std::runtime_error("the room didn't open");
  Measure("screen-room", 1, [&] { world.Step(1.0 / 60); });
  (void)Files::Delete(folder);
});

}  // namespace
