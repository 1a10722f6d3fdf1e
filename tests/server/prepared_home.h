#pragma once

#include "server/game_server.h"

inline std::filesystem::path SampleContent() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/network";
}

// The reply to "game/home" for a prepared player, with the sample content.
inline Json PreparedHome() {
  Server::GameServer server(":memory:", SampleContent());
  const std::string uid = server.AddPreparedPlayer("ハル", "phone");
  return Json::Parse(server.Answer({"game/home", {{"x-did", "phone"}, {"x-uid", uid}}, "{}"}).body).value();
}
