// The Home scene with the sample content and a server of its own, for tests and benches. It needs a world.
#pragma once

#include <thread>

#include "core/pending.h"
#include "engine/templates/templates.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "tests/resources/built_content.h"
#include "tests/server/prepared_home.h"
#include "tests/server/stand_in_transport.h"
#include "tools/walk/device.h"

// The constructor signs a prepared player in and readies the managers and tables, but loads no
// scene: a caller can still arrange the server's state before Open.
class RunningHome {
 public:
  RunningHome() {
    BeginAsUsual(servers.Game());
    uid = servers.Game().AddPreparedPlayer("ハル", "phone");
    Walks::SignIn(uid, "phone");
    Walks::SeeNews(servers.Game());
    Walks::LinkFiles(BuiltContent::Network());
    Instantiate(TemplateNamed("OverScene"));
    Manager::Store().SetServerTime(servers.Game().Now());  // as the title's reply does
    Manager::ResourceManager::Instance()->Initialize();
    Manager::AudioManager::Instance()->Initialize();
    Manager::CharaModelManager::Instance()->Initialize();
    BuiltContent::LoadTables();
  }

  HomeSceneController& Open() {
    // Loading doesn't replace the scene at once. Until the former controller is gone, IsReady
    // could still be answered by the old scene, so both conditions are awaited.
    const Ref<HomeSceneController> former = HomeSceneController::Instance();
    Manager::SceneManager::Instance()->LoadScene("Home");
    StepUntil([&] { return !former && IsReady(); });
    return *HomeSceneController::Instance();
  }
  static void Change(const std::string& tab) {
    HomeSceneController::Instance()->ChangeScreen(tab);
    StepUntil(&IsReady);
  }

  static bool IsReady() {
    const auto& home = HomeSceneController::Instance();
    return home && home->screenState == HomeSceneController::ScreenState::Ready;
  }
  // Game time stands still while a request or a worker is awaited.
  static void StepUntil(const std::function<bool()>& isDone) {
    // Even when the condition holds, it goes on until nothing is pending. A frame lasts 0.1 s of
    // game time, or 0 while something is awaited, and after 10,000 frames it throws instead of
    // hanging.
    for (int frame = 0; !isDone() || Pending::Any(); ++frame) {
      if (frame > 10'000) throw std::runtime_error("it doesn't happen");
      if (Pending::Any()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
      World::Current().Step(Pending::Any() ? 0 : 0.1);
    }
  }
  static void Pass(double seconds) {
    // The end is fixed before the first step. Passing 1 second takes about ten frames, besides
    // those in which time stands still.
    StepUntil([end = Time::Now() + seconds] { return Time::Now() >= end; });
  }

  // Declared before the transport, which refers to it: members are built in this order and
  // destroyed in reverse.
  Server::StandIn servers{":memory:", BuiltContent::Network(), 0};
  StandInTransport transport{servers};
  std::string uid;
};
