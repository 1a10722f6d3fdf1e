// Curiosity: how much the roaming player wants to touch a control. One that it hasn't touched draws it most, then those
// that led to such controls the last time, the nearer the more. So it finds its way back to half-explored screens.
#pragma once

#include <map>
#include <set>

#include "core/member_list.h"

namespace Walks {

class Curiosity {
 public:
  struct Memory {  // outlives a restart of the game
    struct Control {
      int touches = 0;
      float promise = 1;      // 1 while untouched
      std::set<int> reveals;  // what appeared after its last touch
      MemberList<&Control::touches, &Control::promise, &Control::reveals> members;
    };
    std::map<std::string, int> indices;  // by path
    std::vector<Control> controls;
    MemberList<&Memory::indices, &Memory::controls> members;
  };

  explicit Curiosity(Memory& memory) : memory_(memory) {}
  std::vector<float> Weigh(const std::vector<std::string>& paths);  // `paths`: all controls in reach
  void NoteTouch(const std::string& path);

 private:
  int IndexOf(const std::string& path);
  void SpreadPromises();

  Memory& memory_;
  std::set<int> inSight_;
  std::optional<int> lastTouched_;
};

}  // namespace Walks
