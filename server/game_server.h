// A small game server for development: it keeps each player in a file and answers by the game's rules.
#pragma once

#include <chrono>
#include <filesystem>
#include <map>
#include <mutex>
#include <set>
#include <stop_token>

#include "core/date_time.h"
#include "core/formats/bytes.h"
#include "core/json.h"
#include "core/member_list.h"
#include "core/random.h"
#include "server/base/calendar.h"

namespace Server {

class Call;
class Master;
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
  std::stop_token delaysEnd;  // when it stops, the reply is sent without the rest of the delay
  double rate = 0;            // in kilobytes a second, shared by all such replies; 0: as fast as it goes
  bool isCut = false;         // the connection breaks after the body, before the promised length
  bool isLost = false;        // the connection breaks before any of it is sent
};

// All operations may be called on any thread.
class GameServer {
 public:
  GameServer(const std::string& playersFile, const std::filesystem::path& contentFolder);  // ":memory:" keeps no file
  ~GameServer();

  ServerReply Answer(const ServerRequest& request);
  void RefuseCheats() { allowsCheats_ = false; }  // refuses developers' requests, and their clock

  // Turns the calendar of events on, for all players of this file: from now on an event runs on every day. With a
  // kind, such as "bingo", an event of this kind begins today, unless one is running. Throws for an unknown kind.
  void TurnOnEvents(const std::string& kind = "");

  // Keeps the file list that clients got last, in this file, and counts the files' versions on from there. Clients
  // fetch only newer versions than theirs, whereas a new build folder would begin at 1 again.
  void KeepFileVersions(const std::string& file);
  Bytes FileList();    // as clients download it
  Bytes MasterData();  // as clients download it, with the calendar's current dates
  int MasterVersion();

  // ---- for walks and tests

  std::string AddPreparedPlayer(const std::string& name, const std::string& did);  // returns the uid
  // Runs a rule for a player, as an endpoint would, and returns its reply. Throws std::runtime_error when it refuses.
  Json Arrange(const std::string& uid, const std::function<void(Call&)>& rule, const Json& body = Json::Object());
  DateTime Now();  // Japanese time
  void SetNow(DateTime now);
  void Seed(int seed);  // makes the random numbers of all following calls repeatable

  // Releases newer master data, and refuses from now on each request of a client that lacks it: also reports and edits,
  // which are usually exempt, since other servers may have no exemptions.
  void Release();

 protected:
  bool AllowsCheats() const { return allowsCheats_; }
  // Reads the request's body, and puts into the reply what `answer` makes of it, or the reason why `answer` refuses it.
  void Reply(const ServerRequest& request, ServerReply& reply, const std::function<Bytes(const Json& body)>& answer);

 private:
  Json Run(const std::string& uid, const std::string& did, const Json& body, DateTime now,
           const std::function<void(Call&)>& rule);

  bool AreEventsOn();  // also if an earlier start has turned them on
  void RefreshMaster();
  void KeepTurn(const Calendar::Turn& turn);

  std::recursive_mutex mutex_;
  std::unique_ptr<Players> players_;
  std::unique_ptr<Master> master_;
  Random chance_;  // of the next call
  bool isSeeded_ = false;
  TimeSpan clockAhead_;
  bool allowsCheats_ = true, hasReleased_ = false;
  std::optional<Calendar::Turn> turn_;  // once the calendar of events is on
  Calendar::Delays delays_;             // of the calendar's new events
};

}  // namespace Server
