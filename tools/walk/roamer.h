// The roaming player: touches whatever can be touched, led by its curiosity; now and then it presses on instead, to get
// through long flows. All that it does is a walk's command, and is written down.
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
  struct Memory {  // outlives a restart of the game
    std::vector<int64_t> chance;
    double seconds = 0;
    int actions = 0;
    Curiosity::Memory curiosity;
    MemberList<&Memory::chance, &Memory::seconds, &Memory::actions, &Memory::curiosity> members;
  };

  struct Game {  // what the roamer can't see for itself; each may be left out
    std::function<bool(const Object& control)> isForbidden;
    std::function<bool(const Object& control)> leadsOn;   // as OK does, or the next tap of a run
    std::function<std::string()> stroke;                  // a command for what is dragged without a control; or ""
    std::function<bool()> isOver;                         // before its time
    std::function<void()> check;                          // after each action; throws what is wrong
    std::function<std::string(Random&)> fault;            // a command that injects one, or begins something anew
    std::function<std::multiset<std::string>()> awaited;  // files that are fetched while nothing on the screen says so
  };

  Roamer(Walk& walk, Memory& memory, int seed, Game game);
  void Roam(double seconds);  // so long in all, over restarts; throws std::runtime_error for a dead end
  void Do(const std::string& line);

  static std::string JournalOf(const Walk& walk) { return walk.Results() + ".replay.walk"; }

 private:
  struct Control {
    Object* object;
    Vec2 point;  // where a finger reaches it, in whole canvas units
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
  int resolve_ = 0;      // actions left for which it takes the way on, as OK does, instead of exploring
  size_t attempts_ = 0;  // at rare gestures, since the screen last changed
  std::set<std::string> sightsOnTheWay_;
  std::ofstream journal_;
  std::string lastSight_;
  double lastSignOfLife_;
};

}  // namespace Walks
