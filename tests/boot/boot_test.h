// The fixture of the first scenes: a player whose device is empty, a server that answers as a test says, and a finger.
#pragma once

#include "boot/game_initializer.h"
#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "core/text.h"
#include "tests/core/scripted_transport.h"
#include "tests/engine/picture.h"
#include "tests/util/player_test.h"
#include "tools/walk/player.h"

class BootTest : public PlayerTest {
 protected:
  BootTest() {
    Manager::GameData::ResetLastCheckTime();
    Answer("game/title", R"("master_ver":1,"master_name":"master")");
    Answer("debug/getAuthToken", R"("st":"1","aki":"2","sak":"3")");
    server.On("Z8FileAssetList.z8dedo", {.body = Deflate::Pack(WriteAssetList({}))});
  }

  void Answer(const std::string& path, const std::string& members = "", int status = 0) {
    server.On(path, {.headers = {{"x-time", "2024-04-01 12:00:00"}},
                     .body = fmt::format(R"({{{}{}"status":{}}})", members, members.empty() ? "" : ",", status)});
  }

  // As a player does; each waits until it can be done. See tools/walk/player.h.
  void See(const std::string& name, std::string_view text = "") { player.See({name}, text); }
  void Tap(const std::string& name) { player.Tap({name}); }
  void Write(const std::string& name, const std::string& text) { player.TypeInto({name}, text); }
  std::string TextOf(const std::string& name) {
    See(name);
    return Strings::Trim(Walks::TextOf(**Walks::FindSeen({name})));
  }

  ScriptedTransport server;
  Walks::Player player;
};
