/*
 * Keeps a list of all living HeldEdits, which enter and leave it by constructor and destructor,
 * for SendAll to run.
 */
#include "resources/held_edits.h"

#include "engine/component.h"
#include "engine/guard.h"

namespace Manager {

static std::vector<const HeldEdits*>& AllHeldEdits() {
  static std::vector<const HeldEdits*> all;
  return all;
}

HeldEdits::HeldEdits(const Component& screen, std::function<void()> send) : screen_(screen), send_(std::move(send)) {
  AllHeldEdits().push_back(this);
}
HeldEdits::~HeldEdits() { std::erase(AllHeldEdits(), this); }

void HeldEdits::SendAll() {
  // Loops over a copy, as a send_ that changes the list would invalidate the iterators.
  for (const HeldEdits* held : std::vector(AllHeldEdits()))
    if (held->screen_.IsRunning()) Guard(&held->screen_.object, held->send_);
}

}  // namespace Manager
