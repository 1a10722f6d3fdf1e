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
    Manager::GameData::ResetLastCheckTime();
    // Noon on 1 April 2024 lies inside the term of the sample rows, which run from 2024-04-01 to
    // 2024-05-01 in the shop tests.
    store.SetServerTime(DateTime(2024, 4, 1, 12));
    Keep("Z8FileAssetList.z8dedo", List({}));
    resources.SaveNextReservationDate();
  }

  Manager::ApiManager& api = *Manager::ApiManager::Instance();
};
