// One endpoint of the game server:
//   const Endpoint login("game/login", By::Player, [](Call& call) { return Json::Object({{"user_type_code", 0}}); });
#pragma once

#include "core/date_time.h"
#include "server/players.h"

namespace Server {

// Thrown to answer with an error status.
struct Refusal {
  int status;
};
enum Status {
  Ok = 0,
  MovedToOtherDevice = 10007,
  WrongInput = 30001,
  Maintenance = 90000,
  NewFiles = 90002,
  UnknownPlayer = 90006
};

struct MasterVersion {
  int files = 0, masterData = 0;
};

struct Call {
  const Json& body;
  const std::string& did;  // the device that asks
  Players& players;
  Player& player;  // saved after the call; without a uid when somebody unknown asks
  DateTime now;
  MasterVersion versions;
};

enum class By { Anybody, Player };

struct Endpoint {
  using Answer = Json (*)(Call& call);  // the reply's members beside "status"
  Endpoint(const char* path, By by, Answer answer);

  const char* path;
  By by;
  Answer answer;
};

const Endpoint* FindEndpoint(std::string_view path);

}  // namespace Server
