// Every player's state, in one SQLite file.
#pragma once

#include <SQLiteCpp/Database.h>

#include "core/json.h"

namespace Server {

struct Player {
  std::string uid, did;  // who it is and the device that may speak for them
  Json home;             // the reply to "game/home"; its member "user" is the player's own state

  const Json& User() const { return home["user"]; }
  void SetUser(std::string_view member, Json value);
};

class Players {
 public:
  explicit Players(const std::string& file);

  std::optional<Player> Find(const std::string& uid);
  void Save(const Player& player);
  void Delete(const std::string& uid);

  // The password under which another device may take the player over, kept as a digest.
  void SetPassword(const std::string& uid, const std::string& transferId, const std::string& password);
  std::optional<Player> FindByTransfer(const std::string& transferId, const std::string& password);

 private:
  SQLite::Database database_;
};

}  // namespace Server
