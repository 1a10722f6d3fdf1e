#include "resources/held_edits.h"

namespace Manager {

static std::vector<const HeldEdits*>& AllHeldEdits() {
  static std::vector<const HeldEdits*> all;
  return all;
}

HeldEdits::HeldEdits(std::function<void()> send) : send_(std::move(send)) { AllHeldEdits().push_back(this); }
HeldEdits::~HeldEdits() { std::erase(AllHeldEdits(), this); }

void HeldEdits::SendAll() {
  for (const HeldEdits* held : std::vector(AllHeldEdits())) held->send_();
}

}  // namespace Manager
