// The fixture of the client's resources: a player whose device is empty, and the managers.
#pragma once

#include <thread>

#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "core/formats/package.h"
#include "data/account/title_info.h"
#include "tests/resources/game_test.h"

class ResourcesTest : public GameTest {
 protected:
  ResourcesTest() {
    store.title_info->master_name = "master";
    resources.SetDevS3Token(DateTime::Max);
  }

  static Bytes Package(const std::vector<PackageEntry>& entries) { return WritePackage(entries); }
  static Bytes Note(std::string_view text) { return WritePackage({{"text", "note", {text}}}); }
  static Bytes Picture(const std::vector<std::string_view>& names) {
    const Bytes pixel(4, '\xff');
    struct Picture picture{1, 1, 1, false, {pixel}, {}};
    for (const std::string_view name : names) picture.sprites.push_back({name, 0, 0, 1, 1});
    return WritePicture(picture);
  }
  static Bytes Sprites(const std::vector<std::string_view>& names) {
    return WritePackage({{"sprite", names[0], {Picture(names)}}});
  }
  static Bytes List(const std::vector<AssetInfo>& files) { return Deflate::Pack(WriteAssetList(files)); }
  static void Keep(const std::string& name, std::string_view data) {
    EXPECT_TRUE(Files::Write(Util::CACHE_PATH() + name, data));
  }

  // Runs frames until it is so, for as long as real transfers may take.
  bool Reach(const std::function<bool()>& isTrue) {
    for (int frame = 0; frame < 10'000 && !isTrue(); ++frame) {
      Step(0.01);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return isTrue();
  }

  // ---- as the Download scene does
  int PrepareDownload() {  // the number of files
    std::optional<float> size;
    resources.LoadFileList(Unowned{[&](float megabytes) { size = megabytes; }});
    EXPECT_TRUE(Reach([&] { return size.has_value(); }));
    return resources.GetDownloadFileCount();
  }
  void StartChains() {
    scenes.actualScene = "Download";
    resources.StartDownloadResources();
    for (int i = 0; i < 2; ++i) resources.TsuikaDoujiDownload();
  }
  bool Download() {
    StartChains();
    return Reach([&] { return resources.GetDownloadFileCount() == 0; });
  }

  // The number of the only open dialog; empty without one.
  std::string Dialog() {
    const auto dialogs = world.Overlay().GetAllInChildren<ErrorWindow>();
    if (dialogs.size() > 1) return "several";
    const std::string code = TextOf("Code");
    return code.substr(code.find(' ') + 1);
  }
};
