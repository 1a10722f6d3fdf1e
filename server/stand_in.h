// The game server and the content network behind one port of this machine:
//   /content/  Files, Tables, Scripts and HTML, as the content builder made them
//   /api/      the game server
//   /account/  the maker's account service, whose pages lie in /content/HTML/account/
#pragma once

#include <thread>

#include "server/faulty_server.h"

namespace httplib {
class Server;
}

namespace Server {

class StandIn {
 public:
  // Port 0 takes any free one. Throws std::runtime_error when the port is taken.
  StandIn(const std::string& playersFile, const std::filesystem::path& contentFolder, int port = 0);
  ~StandIn();

  int Port() const { return port_; }
  std::string ContentAddress() const;  // ends in "/"
  std::string ApiAddress() const;      // ends in "/"
  FaultyServer& Game() { return *game_; }

 private:
  void ServeGame();
  void ServeContent(const std::filesystem::path& folder);

  std::unique_ptr<httplib::Server> http_;
  int port_;
  std::optional<FaultyServer> game_;
  std::thread thread_;
};

}  // namespace Server
