// The fixture of the store's records: a player's device and the managers that they ask.
#pragma once

#include "core/json.h"
#include "data/data_manager.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "tests/data/sheets.h"
#include "tests/util/player_test.h"

class DataTest : public PlayerTest {
 protected:
  // The body runs after the members below are set up, so store is already bound and now already
  // has its value.
  DataTest() { store.SetServerTime(now); }
  static Json Parse(std::string_view text) { return Json::Parse(text).value(); }

  const DateTime now{2024, 4, 1, 12};
  // Members are set up in the order in which they stand, so managers must stay above the
  // references that add their components to it.
  Object& managers = Object::Create("Managers");
  Manager::ErrorManager& errors = managers.Add<Manager::ErrorManager>();
  Manager::SceneManager& scenes = managers.Add<Manager::SceneManager>();
  Manager::ResourceManager& resources = managers.Add<Manager::ResourceManager>();
  Manager::DataManager& store = managers.Add<Manager::DataManager>();
};
