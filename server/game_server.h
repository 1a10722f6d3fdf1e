// A small game server for development: it keeps each player in a file and answers by the game's rules. It can also
// answer badly on purpose.
#pragma once

#include <chrono>
#include <filesystem>
#include <mutex>

#include "core/formats/bytes.h"
#include "core/ordered_map.h"

class Json;

namespace Server {

class Players;

struct ServerRequest {
  std::string path;                              // "game/home"
  OrderedMap<std::string, std::string> headers;  // with lower-case names
  Bytes body;
};

struct ServerReply {
  int httpStatus = 200;
  std::string time;  // the header "x-time"; left out when empty
  Bytes body;
  std::chrono::duration<double> delay{};
  bool isCut = false;  // the connection ends before the body does
};

// What a test wants instead of the real answer. Members that are not set stay as they would be.
struct BadAnswer {
  std::string path;  // "game/home", "content/Files/" for all below it; empty: whatever the game server is asked next
  int times = 1;
  std::optional<int> status, httpStatus;
  std::optional<std::string> body;
  bool withoutTime = false, isCut = false;
  double delay = 0;  // in seconds

  bool IsWhole() const { return status || httpStatus || body; }  // nothing is left of the real answer
  static BadAnswer FromJson(const Json& json);                   // members named like these; throws JsonError
};

class GameServer {
 public:
  GameServer(const std::string& playersFile, std::filesystem::path contentFolder);  // ":memory:" keeps no file
  ~GameServer();

  ServerReply Answer(const ServerRequest& request);  // on any thread
  void AnswerBadly(BadAnswer answer);
  bool SpoilContent(const std::string& path, ServerReply& reply);  // false: nobody wants that
  std::vector<ServerRequest> LastRequests();                       // the newest comes last

 private:
  std::optional<BadAnswer> TakeBadAnswer(const std::string& path);
  Json ReplyTo(const ServerRequest& request, int& httpStatus);

  std::mutex mutex_;
  std::unique_ptr<Players> players_;
  std::filesystem::path content_;
  std::vector<BadAnswer> badAnswers_;
  std::vector<ServerRequest> requests_;
};

}  // namespace Server
