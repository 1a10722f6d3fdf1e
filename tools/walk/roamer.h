// The roaming player: touches whatever can be touched, and prefers what is new to it (curiosity.h). Now and then it
// only takes controls that lead on, such as OK, to get through long flows. It acts by a walk's commands, and writes
// them to a journal that can be played again.
#pragma once

#include <array>

#include "core/member_list.h"
#include "core/random.h"
#include "tools/walk/curiosity.h"
#include "tools/walk/walk.h"

class Object;

namespace Walks {

class Roamer {
 public:
  struct Memory {                 // outlives a restart of the game
    std::vector<int64_t> chance;  // the state of the random numbers
    double seconds = 0;           // the time that it has roamed
    int actions = 0;
    Curiosity::Memory curiosity;
    MemberList<&Memory::chance, &Memory::seconds, &Memory::actions, &Memory::curiosity> members;
  };

  struct Game {  // what the roamer can't see for itself; each function may be empty
    std::function<bool(const Object& control)> isForbidden;
    std::function<bool(const Object& control)> leadsOn;  // whether it leads on, as OK does, or the next step of a run
    std::function<std::string()> stroke;                 // a command that drags what is no control, or ""
    std::function<bool()> isOver;                        // whether to stop before the time is up
    std::function<void()> check;                         // runs after each action; throws if something is wrong
    std::function<std::string(Random&)> fault;  // returns a command that injects a fault, or restarts something
    std::function<std::multiset<std::string>()> awaited;  // the files that are fetched without a loading window
  };

  Roamer(Walk& walk, Memory& memory, int seed, Game game);
  void Roam(double seconds);         // for this time in all, restarts included; throws std::runtime_error in a dead end
  void Do(const std::string& line);  // writes the command to the journal, then carries it out

  static std::string JournalOf(const Walk& walk) { return walk.Results() + ".replay.walk"; }

 private:
  struct Control {
    Object* object;
    Vec2 point;  // a place where a finger can touch it, in whole canvas units
  };
  std::vector<Control> Controls() const;
  const Control& Choose(const std::vector<Control>& controls);
  const Control* WayOn(const std::vector<Control>& controls);
  void Act(const std::vector<Control>& controls);
  void Touch(const Control& control);
  bool TryRareGesture(const std::vector<Control>& controls);
  void Gesture(const Control& control, std::string_view command, std::string_view how = "");
  void WatchForDeadEnd(const std::vector<Control>& controls);
  void TouchAndWatch(const std::vector<Control>& controls);
  bool IsFaultDue();
  bool Chance(int percent) { return chance_.Int(0, 100) < percent; }

  Walk& walk_;
  Memory& memory_;
  const Game game_;
  Random chance_;
  Curiosity curiosity_;
  int resolve_ = 0;      // for how many more actions it only takes controls that lead on
  size_t attempts_ = 0;  // how many rare gestures it has tried since the screen last changed
  std::set<std::string> sightsOnTheWay_;
  std::ofstream journal_;
  std::string lastSight_;
  double lastSignOfLife_;
};

}  // namespace Walks
