// The fixture of everything that talks to the game server: all managers, and a server that answers from a script.
#pragma once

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
    scenes.loading_win = Object::Create("Loading");
    scenes.loading_text = Object::Create("Text", scenes.loading_win.Get()).Add<Text>();
    scenes.loading_win->SetActive(false);
    managers.Add<Manager::ErrorManager>();
    managers.Add<Manager::ResourceManager>();
    managers.Add<Manager::PopupManager>();
    Manager::GameData::ResetLastCheckTime();
  }

  static ScriptedTransport::Answer Reply(std::string body, int status = 200) {
    return {.status = status, .headers = {{"x-time", "2024-04-01 12:00:00"}}, .body = std::move(body)};
  }
  static Bytes EmptyAssetList() { return Deflate::Pack(WriteAssetList({})); }

  ErrorWindow* Dialog() { return world.Overlay().GetInChildren<ErrorWindow>(); }
  std::string DialogText(std::string_view part) {
    return Dialog() ? Dialog()->object.Find(fmt::format("Body/Frame/{}", part))->Get<Text>()->GetText() : "";
  }
  void Press(void (ErrorWindow::*button)()) {
    Step();
    (Dialog()->*button)();
    Step(0.1, 4);
  }

  Object& managers = Object::Create("Managers");
  Manager::DataManager& store = managers.Add<Manager::DataManager>();
  Manager::SceneManager& scenes = managers.Add<Manager::SceneManager>();
  Manager::ApiManager& api = Instantiate<Manager::ApiManager>();
};
