// A walk through the game itself, without a window: for a player whose device is empty, against servers of its own.
#pragma once

#include <filesystem>

#include "engine/app/app.h"
#include "server/stand_in.h"
#include "tools/walk/walk.h"

namespace Walks {

struct Place {  // where a walk is played
  std::filesystem::path walk;
  std::filesystem::path results;  // the folder for pictures and logs
  std::filesystem::path home;     // the player's device and the servers' files
  int line = 1;                   // to begin with
  bool isTall = false;            // the device's screen
};

class Session {
 public:
  explicit Session(Place place);
  int Play();  // like Walk::Play

 private:
  using Words = Walk::Words;
  void OpenGame(Words words);
  void StartServers();
  void TellServers(Words words);
  void AddPlayer(Words words);
  std::string PlayersFile() const { return place_.home / "players.sqlite"; }

  const Place place_;
  Walk walk_;
  std::optional<Server::StandIn> servers_;
  std::optional<App> game_;
};

}  // namespace Walks
