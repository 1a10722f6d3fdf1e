#pragma once

#include "server/game_server.h"

inline std::filesystem::path SampleContent() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/network";
}

inline const DateTime usualDay{2027, 1, 6, 12};  // a Wednesday

// Every test's server has the same day and chance, so that a failure can be repeated. Its clock runs on from there.
inline void BeginAsUsual(Server::GameServer& server) {
  server.SetNow(usualDay);
  server.Seed(1);
}

// The reply to "game/home" for a prepared player, with the sample content.
inline Json PreparedHome() {
  Server::GameServer server(":memory:", SampleContent());
  BeginAsUsual(server);
  const std::string uid = server.AddPreparedPlayer("ハル", "phone");
  return Json::Parse(server.Answer({"game/home", {{"x-did", "phone"}, {"x-uid", uid}}, "{}"}).body).value();
}
