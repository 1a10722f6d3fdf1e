// Curiosity: how much the roaming player wants to touch a control. It prefers controls that it has never touched, then
// those that led to such controls when it last touched them; the fewer steps away, the better. So it finds its way back
// to half-explored screens.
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
      float promise = 1;      // how much a touch promises to show that is new; 1 while untouched
      std::set<int> reveals;  // the indices of the controls that appeared after its last touch
      MemberList<&Control::touches, &Control::promise, &Control::reveals> members;
    };
    std::map<std::string, int> indices;  // by the control's path
    std::vector<Control> controls;
    MemberList<&Memory::indices, &Memory::controls> members;
  };

  explicit Curiosity(Memory& memory) : memory_(memory) {}
  // Takes the paths of all controls in reach, and returns how likely each should be touched next.
  std::vector<float> Weigh(const std::vector<std::string>& paths);
  void NoteTouch(const std::string& path);

 private:
  int IndexOf(const std::string& path);
  void SpreadPromises();

  Memory& memory_;
  std::set<int> inSight_;
  std::optional<int> lastTouched_;
};

}  // namespace Walks
