#include <fmt/core.h>

#include "tests/bench/bench.h"
#include "tests/server/prepared_home.h"

namespace {

// The server's part of opening Home, for a player who follows three others, among few players and among many.
const Bench home("home-reply", [] {
  for (const int players : {20, 200}) {
    Server::GameServer server(":memory:", SampleContent());
    const std::string uid = server.AddPreparedPlayer("ハル", "phone");
    for (int i = 0; i < players; ++i) server.AddPreparedPlayer("だれか", "another");
    const auto ask = [&](const char* path, const char* body) {
      const std::string reply = server.Answer({path, {{"x-did", "phone"}, {"x-uid", uid}}, body}).body;
      if (Json::Parse(reply).value().Int("status") != 0) throw std::runtime_error(reply);
    };
    ask("game/followUpdate", R"({"follow":["100000001","100000002","100000003"],"remove":[],"searchable_id":true,
        "searchable_nickname":true})");
    Measure("home-reply", players, [&] { ask("game/home", "{}"); }, 20);
  }
});

}  // namespace
