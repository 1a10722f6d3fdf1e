// The fixture of what talks to the game server.
#pragma once

#include "core/json.h"
#include "data/game_data.h"
#include "net/api_manager.h"
#include "popup/popup_manager.h"
#include "tests/resources/resources_test.h"

class ApiTest : public ResourcesTest {
 protected:
  ApiTest() {
    scenes.loading_win = Object::Create("Loading");
    scenes.loading_text = Object::Create("Text", scenes.loading_win.Get()).Add<Text>();
    scenes.loading_win->SetActive(false);
    Object::Create("Popups").Add<Manager::PopupManager>();
    Manager::GameData::ResetLastCheckTime();
    store.SetServerTime(DateTime(2024, 4, 1, 12));
    Keep("Z8FileAssetList.z8dedo", List({}));
    resources.SaveNextReservationDate();
  }

  Manager::DataManager& store = *Manager::DataManager::Instance();
  Manager::ErrorManager& errors = *Manager::ErrorManager::Instance();
  Manager::SceneManager& scenes = *Manager::SceneManager::Instance();
  Manager::ApiManager& api = Instantiate<Manager::ApiManager>(&world.Kept());
};
