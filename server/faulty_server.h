// A game server for walks, tests and developers, which can also spoil, lose, delay and record replies.
#pragma once

#include <map>
#include <set>

#include "server/game_server.h"

namespace Server {

// A reply that a test has ordered in place of the real one. Unset members leave that part of the reply as it is.
struct BadAnswer {
  // Such as "game/home", or "content/Files/" for all below it. Empty: whatever the game server is asked next.
  std::string path;
  int times = 1;  // the number of requests that get it
  std::optional<int> status, httpStatus;
  std::optional<std::string> body;
  bool withoutTime = false, isCut = false;  // lacks the header "x-time"; the connection breaks before the reply's end
  bool isLost = false;                      // the call is carried out, and no reply arrives
  double delay = 0;                         // in seconds
  double rate = 0;                          // in kilobytes a second, shared by all such replies: a slow connection
  MemberList<&BadAnswer::path, &BadAnswer::times, &BadAnswer::status, &BadAnswer::httpStatus, &BadAnswer::body,
             &BadAnswer::withoutTime, &BadAnswer::isCut, &BadAnswer::isLost, &BadAnswer::delay, &BadAnswer::rate>
      members;

  bool IsWhole() const { return status || httpStatus || body; }  // replaces the real reply: the call isn't carried out
  static BadAnswer FromJson(const Json& json);                   // members named like these; throws JsonError
};

// All operations may be called on any thread.
class FaultyServer : public GameServer {
 public:
  using GameServer::GameServer;
  ServerReply Answer(const ServerRequest& request);

  void AnswerBadly(BadAnswer answer);
  void EndDelays();  // ends all delays that have begun or been ordered
  // Whether a reply to this player was lost on purpose, and the client hasn't learned yet what the call did: from a
  // retry, or from a full "game/home".
  bool HasLostReply(const std::string& uid);
  bool HasLostReplyTo(const std::string& path);  // like HasLostReply, for requests of any player to this path
  bool SpoilContent(const std::string& path, ServerReply& reply);  // returns false if no test has ordered that
  void KeepRequests();                                             // records all requests from now on
  std::vector<ServerRequest> KeptRequests();                       // the recorded requests, the newest last

 private:
  std::optional<BadAnswer> TakeBadAnswer(const std::string& path);
  void NoteWhetherItArrives(const ServerRequest& request, const std::optional<BadAnswer>& bad);

  std::mutex mutex_;
  std::map<std::string, std::set<std::string>> lostReplies_;  // by uid: the requests, as "PATH KEY"
  std::vector<BadAnswer> badAnswers_;
  std::stop_source delays_;
  std::optional<std::vector<ServerRequest>> keptRequests_;
};

}  // namespace Server
