// A walk through the game itself, without a window: for a player whose device is empty, against servers of its own.
#pragma once

#include <unistd.h>

#include <filesystem>

#include "core/member_list.h"
#include "data/training/random_manager.h"
#include "engine/app/app.h"
#include "server/stand_in.h"
#include "tools/walk/number_record.h"
#include "tools/walk/roamer.h"

namespace Walks {

struct Place {  // where a walk is played
  std::filesystem::path walk;
  std::filesystem::path results;  // the folder for pictures and logs
  std::filesystem::path home;     // the player's device and the servers' files
  bool isTall = false;            // the device's screen
  bool wantsSheet = false;
  bool isInWindow = false;        // and left to whoever sits there at its end
  bool losesReplies = false;      // where a walk would kill the game between a request and its reply
  bool tellsHitch = false;        // prints the longest frame of the game's own work
  bool tellsCosts = false;        // prints what a frame costs at each picture
  bool readsNumbers = false;      // compares them with the record
  std::function<void()> restart;  // begins this process anew, with the same place
};

class Session {
 public:
  explicit Session(Place place);
  bool Play();  // prints what went wrong

 private:
  using Words = Walk::Words;
  struct Hitch {
    double milliseconds = 0;
    int line = 0;
    MemberList<&Hitch::milliseconds, &Hitch::line> members;
  };
  struct Memory {  // outlives a restart of the game
    int line = 1;
    DateTime now{2027, 1, 6, 12};  // the server's, when the game was started
    int seed = 1;
    bool isTall = false;
    std::optional<Roamer::Memory> roaming;  // while the line is `roam`
    Hitch hitch;                            // the longest, while no curtain is closed
    bool hasMetChance = false;              // no walk can repeat what has come since
    MemberList<&Memory::line, &Memory::now, &Memory::seed, &Memory::isTall, &Memory::roaming, &Memory::hitch,
               &Memory::hasMetChance>
        members;
  };
  static Memory Recall(const Place& place);
  void WriteSheetOf(const std::vector<std::string>& pictures) const;

  // session.cpp: the game
  void OpenGame(Words words);
  void Enter();
  void GoHome();
  void Kill(Words words);
  void LoseReply(Words words);
  void AfterFrame();
  void NoteHitch();
  void TellCost(const std::string& picture);
  RecordedMoment Moment(const std::string& name) const;
  void ReadNumbers(const std::string& picture);
  void ShowInWindow();
  void LeaveToThePerson();
  void CloseGame(bool isClean);
  void StayAway(TimeSpan span);
  void Seed(int seed);
  bool IsAtHome() const;
  DateTime Now() const;

  // arranging.cpp: the servers and their players
  void AddArrangements();
  void StartServers();
  void TellServers(Words words);
  void MoveClock(const std::string& to);
  void AddPlayer(Words words);
  void Give(Words words);
  void WriteSnapshot();
  void ReadPossessions();
  void Arrange(const std::function<void(Server::Call&)>& rule, const Json& body = Json::Object());

  // roaming.cpp
  void Roam(Words words);
  Roamer::Game GameToRoam(std::string_view manner);
  std::string FindStoreDifferences();  // from the server's, at Home; "" elsewhere
  void CheckStore();
  void LoadHomeAnew();  // throws when the store learns what it should have known
  void SumUpRoaming();

  const Place place_;
  Memory memory_;
  std::optional<RandomManager::Source> runsChance_;
  Walk walk_;
  int port_ = 10'000 + getpid() % 20'000;  // the system gives it to nobody else while the servers are down
  std::optional<Server::StandIn> servers_;
  std::optional<App> game_;
  std::string paintedScene_;  // while it measures hitches
  std::string diesWith_;      // kills the game once the server has carried out a request to this path
  std::chrono::steady_clock::time_point shownAt_;  // in the window
  int roamingSeed_ = 0;
  double differsSince_ = -1;  // since when the store has differed from the server; -1: it doesn't
};

std::filesystem::path BuildFolder();
Roamer::Game RoamingLimits();            // what the roaming player leaves out in this game
TimeSpan ToSpan(std::string_view text);  // "90s", "5m", "-2h", "+1d"; "1r": a round of the calendar of events

}  // namespace Walks
