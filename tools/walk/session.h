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

struct Place {  // where and how a walk is played
  std::filesystem::path walk;
  std::filesystem::path results;  // the folder for pictures and logs
  std::filesystem::path home;     // the player's device and the servers' files
  bool isTall = false;            // plays on a long screen
  bool wantsSheet = false;        // lays all pictures out on one sheet
  bool isInWindow = false;        // shows the game in a window, and leaves it to the user at the walk's end
  bool losesReplies = false;      // at `kill PATH COMMAND`, loses the request's reply instead of killing the game
  bool tellsHitch = false;        // prints the most processor time that a frame took
  bool tellsCosts = false;        // prints what a frame costs at each picture
  bool readsNumbers = false;      // notes the numbers on the screen, to compare them with the walk's record
  std::function<void()> restart;  // starts this process anew with the same Place
};

class Session {
 public:
  explicit Session(Place place);
  bool Play();  // returns false if something went wrong, and prints what

 private:
  using Words = Walk::Words;
  struct Hitch {
    double milliseconds = 0;
    int line = 0;
    MemberList<&Hitch::milliseconds, &Hitch::line> members;
  };
  struct Memory {                  // outlives a restart of the game
    int line = 1;                  // the next line to play
    DateTime now{2027, 1, 6, 12};  // the server's time when the game was started
    int seed = 1;
    bool isTall = false;
    std::optional<Roamer::Memory> roaming;  // set while `roam` is played
    Hitch hitch;                            // the slowest frame so far; frames behind a closed curtain don't count
    bool hasMetChance = false;  // chance has decided something, so the numbers differ each time from here on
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
  std::string FindStoreDifferences();  // how the store differs from the server; "" unless Home is open
  void CheckStore();
  void LoadHomeAnew();  // throws if this changes the client's store
  void SumUpRoaming();

  const Place place_;
  Memory memory_;
  std::optional<RandomManager::Source> runsChance_;
  Walk walk_;
  int port_ = 10'000 + getpid() % 20'000;  // below the range from which the system picks other programs' ports
  std::optional<Server::StandIn> servers_;
  std::optional<App> game_;
  std::string paintedScene_;  // the scene that NoteHitch has last had painted
  std::string diesWith_;      // kills the game once the server has carried out a request to this path
  std::chrono::steady_clock::time_point shownAt_;  // when the window was last painted
  int roamingSeed_ = 0;
  double differsSince_ = -1;  // since when the store has differed from the server; -1: it doesn't
};

std::filesystem::path BuildFolder();
Roamer::Game RoamingLimits();            // what the roaming player has to know about this game
TimeSpan ToSpan(std::string_view text);  // "90s", "5m", "-2h", "+1d"; "1r": a round of the calendar of events

}  // namespace Walks
