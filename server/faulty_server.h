// A game server that can also spoil, lose, delay and record answers: for walks, tests and developers.
#pragma once

#include <map>
#include <set>

#include "server/game_server.h"

namespace Server {

// What a test wants instead of the real answer. Unset members leave that part of the answer as it is.
struct BadAnswer {
  std::string path;  // "game/home", "content/Files/" for all below it; empty: whatever the game server is asked next
  int times = 1;
  std::optional<int> status, httpStatus;
  std::optional<std::string> body;
  bool withoutTime = false, isCut = false;
  bool isLost = false;  // the call is carried out, and no reply arrives
  double delay = 0;     // in seconds
  double rate = 0;      // in kilobytes a second, which all such replies share: a slow line
  MemberList<&BadAnswer::path, &BadAnswer::times, &BadAnswer::status, &BadAnswer::httpStatus, &BadAnswer::body,
             &BadAnswer::withoutTime, &BadAnswer::isCut, &BadAnswer::isLost, &BadAnswer::delay, &BadAnswer::rate>
      members;

  bool IsWhole() const { return status || httpStatus || body; }  // replaces all of the real answer
  static BadAnswer FromJson(const Json& json);                   // members named like these; throws JsonError
};

// All operations may be called on any thread.
class FaultyServer : public GameServer {
 public:
  using GameServer::GameServer;
  ServerReply Answer(const ServerRequest& request);

  void AnswerBadly(BadAnswer answer);
  void EndDelays();  // ends all delays that have begun or been ordered
  // Whether a reply was lost, and neither a retry nor a new start at Home has told the client yet what the call did.
  bool HasLostReply(const std::string& uid);
  bool HasLostReplyTo(const std::string& path);                    // of any player
  bool SpoilContent(const std::string& path, ServerReply& reply);  // false if no test has asked for that
  void KeepRequests();                                             // all that come from now on,
  std::vector<ServerRequest> KeptRequests();                       // the newest last

 private:
  std::optional<BadAnswer> TakeBadAnswer(const std::string& path);
  void NoteWhetherItArrives(const ServerRequest& request, const std::optional<BadAnswer>& bad);

  std::mutex mutex_;
  std::map<std::string, std::set<std::string>> lostReplies_;  // on purpose; each player's paths with their keys
  std::vector<BadAnswer> badAnswers_;
  std::stop_source delays_;
  std::optional<std::vector<ServerRequest>> keptRequests_;
};

}  // namespace Server
