// The fixture of what talks to the game server: the managers, and a server that answers from a script.
#pragma once

#include <thread>

#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "core/json.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/error_window.h"
#include "net/api_manager.h"
#include "popup/popup_manager.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "tests/core/scripted_transport.h"
#include "tests/util/player_test.h"

class ApiTest : public PlayerTest {
 protected:
  ApiTest() {
    Manager::GameData::ResetLastCheckTime();
    store.SetServerTime(DateTime(2024, 4, 1, 12));
    scenes.loading_win = Object::Create("Loading");
    scenes.loading_text = Object::Create("Text", scenes.loading_win.Get()).Add<Text>();
    scenes.loading_win->SetActive(false);
    EXPECT_TRUE(Files::Write(Util::CACHE_PATH() + "Z8FileAssetList.z8dedo", Deflate::Pack(WriteAssetList({}))));
    resources.SaveNextReservationDate();
  }

  // Runs frames until it is so, for as long as other threads may take.
  bool Reach(const std::function<bool()>& isTrue) {
    for (int frame = 0; frame < 2'000 && !isTrue(); ++frame) {
      Step(0.1);
      std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
    return isTrue();
  }

  // The number of the open dialog; empty without one.
  std::string Dialog() {
    const ErrorWindow* dialog = world.Overlay().GetInChildren<ErrorWindow>();
    if (!dialog) return "";
    const std::string code = dialog->object.Find("Body/Frame/Code")->Get<Text>()->GetText();
    return code.substr(code.find(' ') + 1);
  }
  void Press(int button) {  // from 0; then the dialog has time to close
    world.Overlay().GetInChildren<ErrorWindow>()->CloseWindow(button);
    Step(0.1, 4);
  }

  Object& managers = Object::Create("Managers");
  Manager::DataManager& store = managers.Add<Manager::DataManager>();
  Manager::ErrorManager& errors = managers.Add<Manager::ErrorManager>();
  Manager::SceneManager& scenes = managers.Add<Manager::SceneManager>();
  Manager::ResourceManager& resources = managers.Add<Manager::ResourceManager>();
  Manager::PopupManager& popups = managers.Add<Manager::PopupManager>();
  Manager::ApiManager& api = Instantiate<Manager::ApiManager>();
};
