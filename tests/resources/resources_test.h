// The fixture of the client's resources: a player's empty device, the managers, and a content network whose files each
// test puts there itself.
#pragma once

#include <thread>

#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "core/formats/package.h"
#include "data/data_manager.h"
#include "data/title_info.h"
#include "engine/templates/templates.h"
#include "framework/error_window.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "tests/core/scripted_transport.h"
#include "tests/util/player_test.h"

class ResourcesTest : public PlayerTest {
 protected:
  ResourcesTest() {
    Object& managers = Object::Create("Managers");
    managers.Add<Manager::ErrorManager>();
    managers.Add<Manager::SceneManager>();
    managers.Add<Manager::DataManager>().title_info->master_name = "master";
  }

  static Bytes PackageOf(const std::vector<PackageEntry>& entries) { return Lzma::Pack(WritePackage(entries)); }
  static Bytes PackageOf(std::string_view text) { return PackageOf({{"text", "note", {text}}}); }
  static Bytes PackedList(const std::vector<AssetInfo>& files) { return Deflate::Pack(WriteAssetList(files)); }

  // Runs frames until that is so, for as long as real transfers may take.
  bool Reach(const std::function<bool()>& isTrue) {
    for (int frame = 0; frame < 20'000 && !isTrue(); ++frame) {
      Step(0.01);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return isTrue();
  }

  // The open dialogs, by their error numbers.
  std::vector<std::string> Dialogs() const {
    std::vector<std::string> numbers;
    for (const Text* text : world.Overlay().GetAllInChildren<Text>())
      if (text->object.Name() == "Code") numbers.push_back(text->GetText());
    return numbers;
  }

  Manager::ResourceManager& resources = Instantiate<Manager::ResourceManager>(&world.Kept());
};
