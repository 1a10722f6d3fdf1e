// The fixture of the first scenes: a player whose device is empty, a server that answers as a test says, and a finger.
#pragma once

#include "boot/splash/game_initializer.h"
#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "core/text.h"
#include "data/game_data.h"
#include "tests/core/scripted_transport.h"
#include "tests/engine/picture.h"
#include "tests/util/player_test.h"
#include "tools/walk/player.h"

class BootTest : public PlayerTest {
 protected:
  BootTest() {
    AllowError("A web page isn't loaded");   // the browser does not use the scripted transport
    AllowError("Web pages can't be shown");  // on machines without its packages
    Manager::GameData::ResetLastCheckTime();
    Answer("game/title", R"("master_ver":1,"master_name":"master")");
    Answer("debug/getAuthToken", R"("st":"1","aki":"2","sak":"3")");
    server.On("Z8FileAssetList.z8dedo", {.body = Deflate::Pack(WriteAssetList({}))});
  }

  void Answer(const std::string& path, const std::string& members = "", int status = 0) {
    server.On(path, {.headers = {{"x-time", "2024-04-01 12:00:00"}},
                     .body = fmt::format(R"({{{}{}"status":{}}})", members, members.empty() ? "" : ",", status)});
  }

  // These act as a player does, and wait until it can be done. A path such as "Names/Ok" tells one of several apart.
  Object& See(const std::string& path, std::string_view text = "") {
    player.See({path}, text);
    return **Walks::FindSeen({path});
  }
  void Tap(const std::string& path) { player.Tap({path}); }
  void Write(const std::string& path, const std::string& text) { player.TypeInto({path}, text); }
  std::string TextOf(const std::string& path) { return Strings::Trim(Walks::TextOf(See(path))); }
  void Wait(const std::string& complaint, const std::function<bool()>& isSo) {
    player.Await([&] { return isSo() ? OrError<void>() : std::unexpected(complaint); });
  }

  ScriptedTransport server;
  Walks::Player player;
};
